import { createContext, type Ref } from 'react';
import { View, type ViewProps } from 'react-native';

/** Whether one's pictures are drawn into another one. */
export const CapturedContext = createContext(false);

/** What is sent as a picture. */
export const CapturedView = (props: ViewProps & { ref?: Ref<View> }) => (
  <CapturedContext value>
    <View {...props} collapsable={false} />
  </CapturedContext>
);
