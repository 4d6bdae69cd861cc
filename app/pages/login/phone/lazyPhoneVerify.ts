import { lazyComponent } from '../../../Components/frame/lazyComponent';

/** Comes by itself, since it knows the phone numbers of all countries. */
export const PhoneVerifyWidget = lazyComponent(() =>
  import('./PhoneVerifyWidget').then(file => file.PhoneVerifyWidget),
);
