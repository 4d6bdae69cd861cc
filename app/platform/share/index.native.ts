import { sendSMSAsync } from 'expo-sms';
import { Share } from 'react-native';
import NativeShare, { Social } from 'react-native-share';

import type { ShareService } from './types';

export * from './types';

export const shareService: ShareService = {
  async open({ title, message, url }) {
    const content = url ? { title, message, url } : { title, message: message ?? '' };
    const result = await Share.share(content, {
      dialogTitle: title,
      excludedActivityTypes: ['com.apple.UIKit.activity.AirDrop'],
    });
    return result.action === Share.sharedAction;
  },
  async sms(phoneNumbers, message) {
    await sendSMSAsync(phoneNumbers, message);
  },
  async shareImage(uri) {
    await NativeShare.open({ url: uri, type: 'image/png', failOnCancel: false });
  },
  async shareToInstagram(imageUri, message) {
    await NativeShare.shareSingle({ social: Social.Instagram, type: 'image/png', url: imageUri, message });
  },
};
