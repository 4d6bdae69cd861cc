import { isAvailableAsync, sendSMSAsync } from 'expo-sms';
import { Linking, Platform, Share } from 'react-native';
import NativeShare, { Social } from 'react-native-share';

import type { ShareService, SocialShare } from './types';

export * from './types';

const EXCLUDED_ACTIVITIES = [
  'com.apple.UIKit.activity.AirDrop',
  'com.apple.UIKit.activity.Mail',
  'com.apple.reminders.RemindersEditorExtension',
  'com.apple.mobilenotes.SharingExtension',
];
const SOCIALS = { instagram: Social.Instagram } as const satisfies Record<SocialShare['social'], Social>;

export const shareService: ShareService = {
  lendSheet() {},
  async open({ title, message, url, dialogTitle = title }) {
    const content = url ? { title, message, url } : { title, message: message ?? '' };
    const result = await Share.share(content, {
      dialogTitle,
      excludedActivityTypes: EXCLUDED_ACTIVITIES,
    });
    return result.action === Share.sharedAction;
  },
  async sms(phoneNumbers, message) {
    if (await isAvailableAsync()) await sendSMSAsync(phoneNumbers, message);
    // A tablet may know no text messages. Whoever is invited can be reached by another app.
    else await Share.share({ message });
  },
  // Without the app Android offers an empty list. An iPhone's library would save the picture and never answer.
  canShareTo: async social =>
    Platform.OS === 'ios'
      ? Linking.canOpenURL(`${SOCIALS[social]}://app`)
      : (await NativeShare.isPackageInstalled(`com.${SOCIALS[social]}.android`)).isInstalled,
  async shareSingle({ social, title, message, url, type }) {
    await NativeShare.shareSingle({
      social: SOCIALS[social],
      title,
      message,
      url,
      type,
      // Where Android would keep the picture otherwise, the library may not hand it to other apps.
      useInternalStorage: true,
    });
  },
};
