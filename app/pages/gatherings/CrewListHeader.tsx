/*
 * Draws the top of a community's crew list: a line on what a crew is, an explainer when the app
 * config holds one, and a button that founds a crew. A press sends the community's id through
 * createCrew; success tells the parent by refreshCrews and leads to the new crew's chat. The texts
 * are built around the community's name from the store, so nothing is drawn without it.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { createCrew } from '../../api/endpoints/gatherings';
import { Button } from '../../Components/Buttons/Button';
import { CrewText } from '../../Components/convos/CrewText';
import { VXMarkdown } from '../../Components/texts/VXMarkdown';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectBubble } from '../../hooks/lookups';
import { useAsk } from '../../hooks/useAsk';
import { useTSelector } from '../../hooks/useTSelector';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { toLink } from '../../state/sequels';

interface Props {
  bubbleId: Pk;
  /** A crew was founded. */
  refreshCrews: () => void;
}

/** Gives a call that starts a crew in a community and opens its chat. */
function useCreateCrewOnPress(bubbleId: Pk, onCreated: () => void) {
  const [create, creating] = useAsk(createCrew, {
    done: onCreated,
    next: ({ result }) => toLink(`zephora://convos/${result.id}`, 'Your crew is ready.'),
  });
  // The press drops the promise, so whatever follows a creation has to go through done and next
  // above.
  return { onCreatePress: () => void create({ bubbleId }), creating };
}

/** What crews are, and the way to one's own. */
export function CrewListHeader({ bubbleId, refreshCrews }: Props) {
  const dispatch = useDispatch();
  const name = useSelectBubble(bubbleId)?.display_name;
  const explainer = useTSelector(state => state.appConfig.crewExplainerMarkdown);
  const { onCreatePress, creating } = useCreateCrewOnPress(bubbleId, refreshCrews);
  // An empty name counts as unknown too. This stands below the hooks because React needs the same
  // hooks in the same order on each render.
  if (!name) return null;
  return (
    <View style={styles.header}>
      <Text style={[type.body, styles.line]}>
        <CrewText plural /> = Who you&apos;re going with to <Text style={styles.name}>{name}</Text>
      </Text>
      {!!explainer && (
        <VXMarkdown
          // A text in its place would lose dollar signs.
          markdown={explainer.replaceAll('__bubble_name', () => name)}
          onLinkPress={url => dispatch(openUrl({ url }))}
        />
      )}
      <Button
        mode="outlined"
        text={`create your ${name} crew`}
        color={palette.crew}
        loading={creating}
        onPress={onCreatePress}
        style={styles.button}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: 12, padding: 16 },
  line: { textAlign: 'center' },
  name: { fontWeight: '700' },
  button: { alignSelf: 'center' },
});
