/*
 * Loads a list from Facebook with the user's token and shows it under a navbar. The page passes
 * `read` for the request and the remaining list props for the look, and one set of states serves
 * albums and photos alike: outlines while waiting, a message with a retry when the answer is
 * empty, otherwise the list.
 */
import { BottomSheetFlatList } from '@gorhom/bottom-sheet';
import { useEffect, useState } from 'react';
import { FlatList, View, type FlatListProps } from 'react-native';

import { Navbar } from '../../Components/frame/Navbar';
import { LoadFailure } from '../../Components/lists/LoadFailure';
import { Outlines } from '../../Components/lists/Outlines';
import { commonStyles } from '../../foundation/styles';
import { useAsk } from '../../hooks/useAsk';
import { useInBottomSheet } from '../../hooks/useInBottomSheet';

/**
 * `data` and `keyExtractor` are left out because the component sets both itself, the key from each
 * item's `id`.
 */
interface Props<Item> extends Omit<FlatListProps<Item>, 'data' | 'keyExtractor'> {
  title: string;
  /** What there is for the social network's token; nothing when it refuses. */
  read: (accessToken: string) => Promise<Item[]>;
}

/** A page of what the user has on the social network. */
export function FacebookList<Item extends { id: string }>({ title, read, ...rest }: Props<Item>) {
  // Undefined means that no answer has come yet, which differs from an empty list.
  const [items, setItems] = useState<Item[]>();
  const [fetch, isFetching] = useAsk<void, Item[]>(requester => read(requester?.fbToken ?? ''), {
    done: setItems,
  });
  useEffect(() => void fetch(), [fetch]);
  // Inside a bottom sheet the sheet's own list is needed, so that scrolling and dragging the sheet
  // work together.
  const List = useInBottomSheet() ? BottomSheetFlatList<Item> : FlatList<Item>;
  // During a retry this turns false, so the outlines replace the message until the answer is
  // there.
  const isEmpty = items?.length === 0 && !isFetching;
  return (
    <View style={commonStyles.page}>
      <Navbar title={title} />
      {isEmpty ? (
        <LoadFailure text="No photos came from Facebook." onTryAgain={() => void fetch()} />
      ) : items?.length ? (
        <List data={items} keyExtractor={({ id }) => id} initialNumToRender={10} {...rest} />
      ) : (
        <Outlines of="rows" />
      )}
    </View>
  );
}
