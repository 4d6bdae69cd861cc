import { View } from 'react-native';

import { CONTACT_PROMPT_HEIGHT } from '../../foundation/styles';
import { lazyComponent } from '../frame/lazyComponent';

/** The question for the contacts, in lists: its place is kept, so that nothing below it moves. */
export const LazyContactSyncPrompt = lazyComponent(
  () => import('./ContactSyncPromptWidget').then(file => file.ContactSyncPromptWidget),
  () => <View style={{ height: CONTACT_PROMPT_HEIGHT }} />,
);
