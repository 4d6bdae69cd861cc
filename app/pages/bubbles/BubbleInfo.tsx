import { ScrollView, View } from 'react-native';

import { commonStyles } from '../../foundation/styles';
import { useSelectBubble } from '../../hooks/lookups';
import type { ScreenProps } from '../../navigation/screenProps';
import { BubbleInfoHeader } from './BubbleInfoHeader';
import { BubbleToolbar } from './BubbleToolbar';

/** Everything about a community that does not change from day to day. */
export default function BubbleInfo({ route }: ScreenProps<'bubbleInfo'>) {
  const { bubbleId } = route.params;
  const bubble = useSelectBubble(bubbleId);
  return (
    <View style={commonStyles.flex}>
      <BubbleToolbar bubbleId={bubbleId} title="Info" />
      <ScrollView>{bubble && <BubbleInfoHeader bubble={bubble} />}</ScrollView>
    </View>
  );
}
