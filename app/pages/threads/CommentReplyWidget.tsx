/*
 * Draws the line that names the comment being answered, with a button beside it to call the answer
 * off. The comment's record leads to its author, and the author decides the wording. As long as
 * that author isn't known the text stays out, but the cancel button is drawn all the same.
 */
import { StyleSheet, Text, View } from 'react-native';

import { XButton } from '../../Components/Buttons/OkoIconButton';
import { PeepName } from '../../Components/peeps/PeepName';
import { type } from '../../foundation/type';
import { useCurrentPeepPk, useRecord, useSelectPeep } from '../../hooks/lookups';
import type { Pk } from '../../state/records';

interface Props {
  forumCommentId: Pk;
  onPressCancel: () => void;
}

/** Says whom the next comment answers. */
export function CommentReplyWidget({ forumCommentId, onPressCancel }: Props) {
  // The record may be missing, and then the lookup gets undefined instead of a person.
  const author = useSelectPeep(useRecord('forumComments', forumCommentId)?.peep);
  const isOwn = useCurrentPeepPk() === author?.pk;
  return (
    <View style={styles.row}>
      {author && (
        <Text style={[type.detail, styles.text]} numberOfLines={1}>
          {isOwn ? (
            'Replying to your own comment'
          ) : (
            <>
              Replying to comment by <PeepName peep={author} />
            </>
          )}
        </Text>
      )}
      <XButton onPress={onPressCancel} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingLeft: 12 },
  text: { flex: 1 },
});
