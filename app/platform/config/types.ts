// The named build values that the app reads. The build injects them; nothing changes them at run time.
export type ConfigKey =
  | 'ZEPHORA_API_URL'
  | 'ZEPHORA_WEB_URL'
  | 'VX_IS_SPACES'
  | 'VXBranchAppDomain'
  | 'VX_IOS_GOOGLE_WEB_CLIENT_ID'
  | 'VX_ANDROID_GOOGLE_WEB_CLIENT_ID'
  | 'GOOGLE_API_KEY'
  | 'VX_LOG_CONFIG'
  | 'VXUberClientId'
  | 'VX_GOOGLE_URL_SCHEME'
  | 'VXAmplitudeApiKey'
  | 'VXMapboxToken'
  | 'SAFE_TICKET_BUYING_GUIDE_PK'
  | 'VX_LOG_COLLECTOR_URL'
  | 'VX_LOG_COLLECTOR_KEY'
  | 'VX_INSTAGRAM_CLIENT_ID'
  | 'VX_INSTAGRAM_URL'
  | 'VX_INSTAGRAM_PROFILE_URL'
  | 'VX_FACEBOOK_GRAPH_URL'
  | 'VXFoursquareApiKey'
  | 'VX_FOURSQUARE_URL'
  | 'VX_GOOGLE_SERVICES_URL'
  | 'VX_SUPPORT_EMAIL';

export type Config = Readonly<Partial<Record<ConfigKey, string>>>;
