import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';

import type { Feed } from '../../hooks/useFeedFetch';
import { useSystemBar } from '../../hooks/useSystemBar';
import { useThreadTracker } from '../../hooks/useThreadTracker';
import { openUrl } from '../../state/navigationActions';
import { VXFab } from '../Buttons/VXFab';

/** Below a list, so that the button covers nothing of its last item. */
export const ROOM_FOR_BUTTON = { paddingBottom: 88 };

interface Props {
  url?: string;
  insertItem: Feed['insertItem'];
}

/** Opens the composer. The post that comes of it appears in the feed where the button was pressed. */
export const NewPostButton = memo(function NewPostButton({ url = 'zephora://create', insertItem }: Props) {
  const dispatch = useDispatch();
  const systemBar = useSystemBar();
  const { trackThread } = useThreadTracker(id => insertItem({ schema: 'forumThreads', id }));
  const create = () => {
    trackThread();
    dispatch(openUrl({ url }));
  };
  return <VXFab onPress={create} style={[styles.button, { bottom: systemBar + 16 }]} />;
});

const styles = StyleSheet.create({ button: { position: 'absolute', right: 16 } });
