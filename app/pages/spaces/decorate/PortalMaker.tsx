/*
 * Lets the user search for a room and stages the chosen one as the target of a portal. The feed
 * supplies the rows, and a press stores the room's pk, from which ZoneStager takes its hint.
 * Nothing is placed yet at that point.
 */
import { useMemo } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useDispatch } from 'react-redux';

import { feedCellWith } from '../../../Components/feeds/feedCells';
import { SearchList } from '../../../Components/feeds/SearchList';
import { SpaceCellWide } from '../../../Components/spaces/SpaceCellWide';
import { palette } from '../../../foundation/theme';
import { type } from '../../../foundation/type';
import { useSearchFeed } from '../../../hooks/useSearchFeed';
import { useTSelector } from '../../../hooks/useTSelector';
import { selectCurrentSpaceId } from '../../../state/selectors/spaces';
import { setStagedPortalToSpaceId } from '../../../state/slices/spaceNav';

/** Rooms that this one may lead to. */
export function PortalMaker() {
  const dispatch = useDispatch();
  const spaceId = useTSelector(selectCurrentSpaceId);
  // With no current room there is no id to build the narrower path from, so the general feed of
  // rooms is searched instead.
  const feed = useSearchFeed(spaceId ? `/spaces/${spaceId}/allowed_dest_spaces` : '/spaces/feed', {
    limit: 10,
  });
  // Row is a component type. Making a new one on each render would have React unmount and rebuild
  // all visible rows.
  const Row = useMemo(
    () =>
      feedCellWith({
        Space: space => (
          <SpaceCellWide space={space} onPress={() => dispatch(setStagedPortalToSpaceId(space.pk))} />
        ),
      }),
    [dispatch],
  );
  return (
    <>
      <Text style={styles.header}>Choose a Space to link to:</Text>
      <SearchList
        feed={feed}
        outlines="things"
        placeholder="Search Spaces"
        CellComponent={Row}
        backgroundColor={palette.surface}
      />
    </>
  );
}

const styles = StyleSheet.create({ header: { ...type.body, padding: 12 } });
