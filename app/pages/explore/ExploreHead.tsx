import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { Navbar } from '../../Components/frame/Navbar';
import { VXSearchBar } from '../../Components/inputs/VXSearchBar';
import { SearchContext } from '../../foundation/contexts';
import { palette } from '../../foundation/theme';
import { useInitialValueTrackingState } from '../../hooks/renders';

interface Props {
  searchTextInitial?: string;
  hideBackButton?: boolean;
  onAdd: () => void;
  children: ReactNode;
}

/** One search field above several tabs. */
export function ExploreHead({ searchTextInitial = '', hideBackButton, onAdd, children }: Props) {
  const [text, setText] = useInitialValueTrackingState(searchTextInitial);
  return (
    <SearchContext value={text}>
      <View style={styles.page}>
        <Navbar hideBackButton={hideBackButton} hasBottomBorder={false}>
          <VXSearchBar
            searchText={text}
            setSearchText={setText}
            placeholderText="Search"
            debounceMs={500}
            style={styles.search}
          />
          <OkoIconButton icon="plus" label="Create" onPress={onAdd} />
        </Navbar>
        {children}
      </View>
    </SearchContext>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.background },
  search: { flex: 1, marginLeft: 8 },
});
