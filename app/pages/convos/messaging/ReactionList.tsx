/*
 * Lists the reactions to one message as a paged feed and keeps it in step with the message's
 * record. The feed is fetched by the message's path, and a later change of the record in the store
 * fetches its first page again. A message that is no longer active has a notice in place of the
 * list, and its reactions are not counted in the title.
 */
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { feedCellWith } from '../../../Components/feeds/feedCells';
import { FeedOkoList, feedListProps } from '../../../Components/feeds/FeedOkoList';
import { Navbar } from '../../../Components/frame/Navbar';
import { FirstPageState } from '../../../Components/lists/FirstPageState';
import { LoadFailure } from '../../../Components/lists/LoadFailure';
import { GONE } from '../../../foundation/errors';
import { commonStyles } from '../../../foundation/styles';
import { palette } from '../../../foundation/theme';
import { nounString } from '../../../foundation/wording';
import { useRecord } from '../../../hooks/lookups';
import { useUpdateEffect } from '../../../hooks/renders';
import { useFeedFetch } from '../../../hooks/useFeedFetch';
import type { ScreenProps } from '../../../navigation/screenProps';
import { ReactionCell } from './ReactionCell';

/**
 * Stands outside the component so that each render hands useFeedFetch the same object; a literal
 * in the call would be a new one every time.
 */
const FIRST_PAGE = { limit: 20 };

const NoReactions = () => <Text style={styles.empty}>No Reactions</Text>;

/** Everybody who reacted to a message. */
export default function ReactionList({ route }: ScreenProps<'reactionList'>) {
  const { privateMessagePk } = route.params;
  // feedCellWith gives a component, and React unmounts and rebuilds rows whose component type
  // changes. The memo keeps the type the same until another message is shown.
  const Row = useMemo(
    () =>
      feedCellWith({
        Reaction: reaction => <ReactionCell reaction={reaction} privateMessagePk={privateMessagePk} />,
      }),
    [privateMessagePk],
  );
  const feed = useFeedFetch(`/private_messages/${privateMessagePk}/reactions`, FIRST_PAGE);

  // The message changes once the server has taken a reaction back; only then the list is without it.
  const message = useRecord('privateMessages', privateMessagePk);
  // The comparison is with false itself: a message that is not in the store gives undefined here
  // and does not count as gone.
  const isGone = message?.active === false;
  // Only the message is a dependency, so a new record sets off the reload, while a new feed
  // object, which the reload itself may bring, does not. For a message that is gone nothing is
  // fetched.
  useUpdateEffect(() => {
    if (!isGone) feed.fetchFeedInitial();
  }, [message]);

  // Zero when the message is gone or the total is not known. The title then leaves the number out,
  // because 0 || '' is the empty string, while nounString still gets the 0; with 3 reactions the
  // title starts with 3.
  const count = (!isGone && feed.totalCount) || 0;
  return (
    <View style={commonStyles.page}>
      <Navbar title={`${count || ''} ${nounString('Reaction', count)}`} />
      {isGone ? (
        <LoadFailure text={GONE} />
      ) : (
        <FeedOkoList
          {...feedListProps(feed)}
          CellComponent={Row}
          EmptyComponent={NoReactions}
          ListFooterComponent={<FirstPageState feed={feed} of="rows" />}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  empty: { margin: 24, color: palette.text, fontSize: 18, textAlign: 'center' },
});
