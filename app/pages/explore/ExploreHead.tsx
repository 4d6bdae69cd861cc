import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { Navbar } from '../../Components/frame/Navbar';
import { VXSearchBar } from '../../Components/inputs/VXSearchBar';
import { SearchContext } from '../../foundation/contexts';
import { commonStyles } from '../../foundation/styles';
import { useUpdateEffect } from '../../hooks/renders';

interface Props {
  /** What the link that opened the page asks for. */
  asked?: { searchTextInitial?: string };
  hideBackButton?: boolean;
  placeholder?: string;
  /** Makes something new; without it the field has the whole bar. */
  onAdd?: () => void;
  children: ReactNode;
}

/** One search field above all that it searches. */
export function ExploreHead({ asked, hideBackButton, placeholder = 'Search', onAdd, children }: Props) {
  const wanted = asked?.searchTextInitial ?? '';
  const [text, setText] = useState(wanted);
  // Whoever follows a link to all events must not get what is left of an earlier search.
  useUpdateEffect(() => setText(wanted), [asked]);
  return (
    <SearchContext value={text}>
      <View style={commonStyles.page}>
        <Navbar hideBackButton={hideBackButton} hasBottomBorder={false}>
          <VXSearchBar
            searchText={text}
            setSearchText={setText}
            placeholderText={placeholder}
            debounceMs={500}
            style={[styles.search, !onAdd && styles.last]}
          />
          {onAdd && <OkoIconButton icon="plus" label="Create" onPress={onAdd} />}
        </Navbar>
        {children}
      </View>
    </SearchContext>
  );
}

const styles = StyleSheet.create({
  search: { flex: 1, marginLeft: 8 },
  last: { marginRight: 8 },
});
