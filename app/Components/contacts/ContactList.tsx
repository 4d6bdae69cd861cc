/*
 * Shows the searchable list of the user's contacts and keeps it up to date. On the foreground
 * effect it dispatches the request that reads and uploads the address book, `useSearchFeed`
 * supplies the rows, and `useArrivingContacts` makes that feed ask again while the server is still
 * taking the book in. Without permission, the sync prompt stands on top.
 */
import { memo } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';

import { PEEP_META_NUM_FRIEND_REQUEST_PENDING } from '../../foundation/peepMeta';
import { CONTACT_PROMPT_HEIGHT } from '../../foundation/styles';
import { useEffectWithForeground } from '../../hooks/appState';
import { useSearchFeed } from '../../hooks/useSearchFeed';
import { useTSelector } from '../../hooks/useTSelector';
import { getAndUploadSystemContactsConf } from '../../state/requestConfs';
import { SearchList } from '../feeds/SearchList';
import { ContactSyncPromptWidget } from './ContactSyncPromptWidget';
import { PersonToAdd } from './PersonToAdd';
import { useArrivingContacts } from './useArrivingContacts';

/**
 * Kept outside the component, so that the feed hook gets the same object on each render.
 */
const FIRST_PAGE = { limit: 15, __peep_meta: PEEP_META_NUM_FRIEND_REQUEST_PENDING };

/**
 * Used in the prompt's style and again in `topHeight`; both have to agree, or the room kept on top
 * doesn't fit the prompt.
 */
const PROMPT_MARGIN = 8;

/** The people in the user's phone: those who are here, and those who can be invited. */
export const ContactList = memo(function ContactList({ style }: { style?: StyleProp<ViewStyle> }) {
  const dispatch = useDispatch();
  const isAuthorized = useTSelector(state => state.user.isContactsAuthorized);
  // Whoever returns to the app may have saved somebody's number meanwhile.
  useEffectWithForeground(
    () => void dispatch(getAndUploadSystemContactsConf.requestAction({ navigateOnSuccess: false })),
    [dispatch],
  );
  const feed = useSearchFeed('/contacts', FIRST_PAGE);
  // Gets the feed as it is, not the copy with the adjusted `refreshing` below, because it must not
  // ask again during a real fetch.
  const isArriving = useArrivingContacts(feed);
  // A search that found nobody says so, and goes on looking quietly.
  const isLoading = feed.refreshing || (isArriving && feed.items.length === 0);
  // Compared with 0, so a total that isn't known yet is no miss.
  const hasMissed = !!feed.searchText && feed.totalCount === 0;
  // The list takes its background as a separate prop, so it is read out of the style, which may be
  // a nested array or absent.
  const backgroundColor = StyleSheet.flatten(style)?.backgroundColor as string | undefined;
  return (
    <SearchList
      feed={{ ...feed, refreshing: isLoading && !hasMissed }}
      placeholder="Search Your Contacts"
      top={
        !isAuthorized && (
          <ContactSyncPromptWidget canRequestPermissions isAboveContacts style={styles.prompt} />
        )
      }
      topHeight={isAuthorized ? 0 : CONTACT_PROMPT_HEIGHT + PROMPT_MARGIN}
      emptyText="No contacts found."
      CellComponent={PersonToAdd}
      backgroundColor={backgroundColor}
      style={style}
    />
  );
});

const styles = StyleSheet.create({ prompt: { marginHorizontal: 12, marginTop: PROMPT_MARGIN } });
