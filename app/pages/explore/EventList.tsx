/*
 * Searches four kinds of things on one screen, driven by a table of segments. The selected segment
 * supplies the path, the query, the wording, the outlines and what the plus does, while the typed
 * text and the tense are state of the component and go into query and path. The feed that comes of
 * these is shown by one list for all segments. A new kind mostly needs just an entry in the table;
 * the tense menu is tied to the key of the events.
 */
import { useMemo, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { SearchList } from '../../Components/feeds/SearchList';
import { Navbar } from '../../Components/frame/Navbar';
import { VXSearchBar } from '../../Components/inputs/VXSearchBar';
import type { OutlineShape } from '../../Components/lists/Outlines';
import { Icon } from '../../Components/media/Icon';
import { MenuCell } from '../../Components/overlays/MenuCell';
import { PopupMenu } from '../../Components/overlays/PopupMenu';
import { logError } from '../../foundation/log';
import { BUBBLE_TENSES } from '../../foundation/plans';
import { commonStyles } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import type { UrlParams } from '../../foundation/urls';
import { useSegmentedConf } from '../../hooks/lists';
import { useFeedFetch } from '../../hooks/useFeedFetch';
import type { ScreenProps } from '../../navigation/screenProps';
import { openGeneralShare } from '../../navigation/sharing';
import { openUrl } from '../../state/navigationActions';

/**
 * The element type of the list itself, so that only its entries can be set as a tense.
 */
type Tense = (typeof BUBBLE_TENSES)[number];

interface Segment {
  key: string;
  title: string;
  /**
   * Called with the tense for each segment, though only the events' path makes use of it.
   */
  path: (tense: Tense) => string;
  /**
   * Turns the typed text into the request's parameters, as the name for the text differs between
   * endpoints.
   */
  query: (text: string) => UrlParams;
  /** What the plus opens; without it somebody is invited. */
  created?: string;
  outlines?: OutlineShape;
}

const segments: readonly Segment[] = [
  {
    key: 'events',
    title: 'Events',
    path: ({ value }) => `/bubbles/${value}`,
    // An empty text becomes undefined, so that q has no value rather than an empty one. Events and
    // communities are both bubbles, told apart by date_start__isnull: 0 here, 1 in the
    // communities' query.
    query: text => ({ limit: 15, date_start__isnull: 0, q: text || undefined }),
    created: 'zephora://bubble_suggestions',
    outlines: 'banners',
  },
  {
    key: 'communities',
    title: 'Communities',
    path: () => '/bubbles/',
    query: text => ({ limit: 15, date_start__isnull: 1, display_name__contains: text || undefined }),
    created: 'zephora://bubble_edit',
    outlines: 'banners',
  },
  {
    key: 'peeps',
    title: 'People',
    path: () => '/search/',
    // Here q is the text as it stands, also when it is empty, where the other three queries turn
    // an empty text into undefined.
    query: text => ({ limit: 20, entity_type: 'peeps', q: text }),
  },
  {
    key: 'huddles',
    title: 'Group Chats',
    path: () => '/huddles/',
    query: text => ({ limit: 15, search_text: text || undefined }),
    created: 'zephora://huddles/create',
  },
];

/**
 * Shows the current tense and a popup with the choices. Being open is its own state; the chosen
 * tense belongs to the caller and comes back as a prop.
 */
function TenseMenu({ tense, onChange }: { tense: Tense; onChange: (tense: Tense) => void }) {
  const [isOpen, setIsOpen] = useState(false);
  const anchor = useRef<View>(null);
  return (
    <View ref={anchor}>
      <PressableOpacity onPress={() => setIsOpen(true)} style={styles.tense}>
        <Text style={type.detail}>{tense.name}</Text>
        <Icon name="menu-down" size={20} color={palette.primary} />
      </PressableOpacity>
      <PopupMenu anchor={anchor} visible={isOpen} onDismiss={() => setIsOpen(false)}>
        {BUBBLE_TENSES.map(choice => (
          <MenuCell
            key={choice.value}
            title={choice.name}
            onPress={() => {
              setIsOpen(false);
              onChange(choice);
            }}
          />
        ))}
      </PopupMenu>
    </View>
  );
}

/** Events, communities, people and group chats, with their searches. */
export default function EventListNavWrap({ route }: ScreenProps<'eventList'>) {
  // Spreads the params into props, so that EventList can give each its default. Without params
  // nothing is drawn.
  return route.params ? <EventList {...route.params} /> : null;
}

/**
 * Text and tense from the params are only starting values: they are copied into state on the first
 * render, and later values do not replace what the user has typed or chosen.
 */
function EventList({
  tense: initialTense = '',
  searchText = '',
  entityType,
}: ScreenProps<'eventList'>['route']['params']) {
  const dispatch = useDispatch();
  const [text, setText] = useState(searchText);
  // Runs on the first render only. The asked tense is lowered before the comparison, so PAST is
  // looked up as past; one that is not in the list gives the first choice.
  const [tense, setTense] = useState<Tense>(
    () => BUBBLE_TENSES.find(({ value }) => value === initialTense.toLowerCase()) ?? BUBBLE_TENSES[0],
  );
  const segmented = useSegmentedConf(segments, entityType);
  const { key, title, path, query, created, outlines } = segmented.selectedConf;
  // The table's functions are made once, so query changes only with the segment. The parameters
  // therefore stay the same object until the segment or the text changes, and a render for another
  // reason, such as opening a menu, brings no new ones.
  const params = useMemo(() => query(text), [query, text]);
  const feed = useFeedFetch(path(tense), params);
  const add = () => {
    // Without a url the plus opens the share instead. Nobody waits for that promise, so its
    // failure is caught here and logged; otherwise it would be an unhandled rejection.
    if (created) dispatch(openUrl({ url: created }));
    else void openGeneralShare().catch(logError);
  };
  return (
    <View style={commonStyles.page}>
      <Navbar hasBottomBorder={false}>
        <VXSearchBar
          searchText={text}
          setSearchText={setText}
          placeholderText={`All ${title}`}
          style={styles.search}
        />
        {key === 'events' && <TenseMenu tense={tense} onChange={setTense} />}
        <OkoIconButton icon="plus" label={created ? 'Create' : 'Invite'} onPress={add} />
      </Navbar>
      <SearchList
        feed={feed}
        outlines={outlines}
        segments={segmented}
        emptyText={`No ${title} matched your search`}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  search: { flex: 1 },
  tense: { flexDirection: 'row', alignItems: 'center', minHeight: 44, paddingLeft: 12 },
});
