import { StyleSheet, Text } from 'react-native';
import { useDispatch } from 'react-redux';

import { SearchList } from '../../../Components/feeds/SearchList';
import { SpaceCellWide } from '../../../Components/spaces/SpaceCellWide';
import { palette } from '../../../foundation/theme';
import { type } from '../../../foundation/type';
import { useSelectFeedItem } from '../../../hooks/lookups';
import { useSearchFeed } from '../../../hooks/useSearchFeed';
import { useTSelector } from '../../../hooks/useTSelector';
import type { FeedItemKey, Space } from '../../../state/records';
import { selectCurrentSpaceId } from '../../../state/selectors/spaces';
import { setStagedPortalToSpaceId } from '../../../state/slices/spaceNav';

function SpaceItem({ feedItemKey }: { feedItemKey: FeedItemKey }) {
  const dispatch = useDispatch();
  const record = useSelectFeedItem(feedItemKey);
  if (!record || !('_model_type' in record) || record._model_type !== 'Space') return null;
  const space = record as Space;
  return <SpaceCellWide space={space} onPress={() => dispatch(setStagedPortalToSpaceId(space.pk))} />;
}

/** Rooms that this one may lead to. */
export function PortalMaker() {
  const spaceId = useTSelector(selectCurrentSpaceId);
  const feed = useSearchFeed(spaceId ? `/spaces/${spaceId}/allowed_dest_spaces` : '/spaces/feed', {
    limit: 10,
  });
  return (
    <>
      <Text style={styles.header}>Choose a Space to link to:</Text>
      <SearchList
        feed={feed}
        outlines="things"
        placeholder="Search Spaces"
        CellComponent={SpaceItem}
        backgroundColor={palette.surface}
      />
    </>
  );
}

const styles = StyleSheet.create({ header: { ...type.body, padding: 12 } });
