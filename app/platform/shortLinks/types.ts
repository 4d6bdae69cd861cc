export interface ShortLinkDelivery {
  error?: string | null;
  params?: { $deeplink_path?: string; [key: string]: unknown };
  uri?: string;
}

export interface ShortLinkRequest {
  id: string;
  title?: string;
  description?: string;
  imageUrl?: string;
  feature?: string;
  /** Travels with the link; `$deeplink_path` is the in-app path that it opens. */
  params: Record<string, string>;
  fallbackUrl?: string;
}

export interface ShortLinks {
  /** Whether this device's service made an address. */
  isOwn(url: string): boolean;
  subscribe(listener: (delivery: ShortLinkDelivery) => void): () => void;
  create(request: ShortLinkRequest): Promise<string>;
  /** Resolves one of our short links and delivers it to the subscribers. */
  open(url: string): Promise<void>;
  setIdentity(id: string): Promise<void>;
  logout(): Promise<void>;
}
