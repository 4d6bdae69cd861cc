/*
 * Edits the user's own profile. Typed fields live in a record form, while photos, gender, birthday
 * and the display choices live in the `profileEditing` draft of the store, which other screens
 * change too. The page waits for a complete record, then the editor starts the draft, keeps its
 * changes as a form draft, and on SAVE sends both sources in one request. The route's key goes
 * along through all of it, so that closing concerns this very editor.
 */
import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch, useStore } from 'react-redux';

import { fetchPeep } from '../../api/endpoints/people';
import { Button } from '../../Components/Buttons/Button';
import { OkoRadioControl } from '../../Components/Buttons/OkoRadioControl';
import { PressableButton } from '../../Components/Buttons/PressableButton';
import { Navbar } from '../../Components/frame/Navbar';
import { PageScroll } from '../../Components/frame/PageScroll';
import { RecordPage } from '../../Components/frame/RecordPage';
import { FormTextInput } from '../../Components/inputs/FormTextInput';
import { GenderChanger } from '../../Components/inputs/GenderChanger';
import { Outlines } from '../../Components/lists/Outlines';
import { ProfilePhotos } from '../../Components/media/ProfilePhotos';
import { Banner } from '../../Components/overlays/Banner';
import { toMessageDateString } from '../../foundation/dates';
import { HANDLE_MAX_LEN } from '../../foundation/handles';
import { PROFILE_FIRST_NAME_LIMIT, PROFILE_TAGLINE_LIMIT } from '../../foundation/limits';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { isFilled } from '../../foundation/visibleText';
import { useCurrentPeep, useCurrentPeepPkOr0, useIsProfileComplete } from '../../hooks/lookups';
import { useHasGoneBack, useUpdateEffect } from '../../hooks/renders';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { useRecordForm } from '../../hooks/useRecordForm';
import { useTSelector } from '../../hooks/useTSelector';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import { popRoute } from '../../state/navigationActions';
import type { Peep } from '../../state/records';
import type { ProfileEdit } from '../../state/requestConfs';
import type { RootState } from '../../state/rootReducer';
import { formName, keepFormDraft } from '../../state/slices/formDrafts';
import {
  changeGender,
  changeShowsAge,
  changedFacts,
  changeShowsLocation,
  followInstagram,
  followProfile,
  postProfileEditRequest,
  startProfileEdit,
} from '../../state/slices/profileEditing';
import { InstagramButton } from './InstagramButton';

const PHOTO_SPACING = 6;
/**
 * `as const` keeps the keys as the literals 'yes' and 'no' instead of plain strings.
 */
const YES_NO = [
  { key: 'yes', title: 'Yes' },
  { key: 'no', title: 'No' },
] as const;

const Row = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.row}>
    <Text style={styles.label}>{label}</Text>
    {children}
  </View>
);

interface YesNoProps {
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
}

/**
 * Turns the boolean into a key for the radio control and the chosen key back into a boolean, so
 * callers handle booleans only.
 */
const YesNoRow = ({ label, value, onChange }: YesNoProps) => (
  <Row label={label}>
    <OkoRadioControl
      filterConf={YES_NO}
      selectedKey={value ? 'yes' : 'no'}
      onChange={key => onChange(key === 'yes')}
      aria-label={label}
      style={styles.choices}
    />
  </Row>
);

/** What stands in the draft; a screen of its own changes the birthday. */
function Facts({ canShowAge }: { canShowAge: boolean }) {
  const dispatch = useDispatch();
  const draft = useTSelector(state => state.profileEditing);
  const { gender, birthdayMs, showsAge, showsLocation } = draft;
  // The birthday is compared with null because 0 is 1 January 1970. "Display Age" depends on the
  // saved profile having a birthday, not on one that is only in the draft.
  return (
    <>
      <PressableButton onPress={() => navigate('birthdayPickerModal')} style={[styles.row, styles.birthday]}>
        <Text style={styles.label}>Birthday</Text>
        {birthdayMs !== null && <Text style={type.body}>{toMessageDateString(birthdayMs, false)}</Text>}
      </PressableButton>
      <View style={styles.gender}>
        <Text style={styles.label}>Gender</Text>
        <GenderChanger
          gender={gender}
          onValueChange={value => dispatch(changeGender(value))}
          style={styles.genders}
        />
      </View>
      {canShowAge && (
        <YesNoRow label="Display Age" value={showsAge} onChange={value => dispatch(changeShowsAge(value))} />
      )}
      <YesNoRow
        label="Display Location"
        value={showsLocation}
        onChange={value => dispatch(changeShowsLocation(value))}
      />
      <InstagramButton username={draft.instagramUsername} />
    </>
  );
}

/** The copy of the profile that is being edited. What is chosen there outlives the app, as what is typed does. */
function useProfileDraft(peep: Peep) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  // The name contains the user's key, so drafts of different accounts stay apart.
  const form = formName('profile facts', peep.pk);
  const draft = useTSelector(state => state.profileEditing);
  const changes = changedFacts(draft);

  // Reads the kept changes from the store at the moment of starting. A selector would tie the
  // component to a draft that it writes itself further down.
  const start = useEffectEvent(() => {
    dispatch(startProfileEdit({ peep, changes: store.getState().formDrafts[form] }));
  });
  const hasGoneBack = useHasGoneBack();
  // Drops the kept draft, by passing none, only when the user went back and nothing is unsaved. In
  // other cases it stays, and the next `start` picks it up.
  const leave = useEffectEvent(() => {
    if (hasGoneBack() && !store.getState().profileEditing.isUnsaved) dispatch(keepFormDraft({ form }));
  });
  // Starts once per mount. The empty list is enough because `start` and `leave` are effect events
  // and see the current values when they run.
  useEffect(() => {
    start();
    return () => leave();
  }, []);
  useUpdateEffect(() => dispatch(followProfile({ peep })), [peep]);
  // Taken out of the record so that the effect depends on the name alone and not on each new
  // `peep` object.
  const username = peep.instagram_username;
  useUpdateEffect(() => dispatch(followInstagram({ username })), [username]);
  // Depends on `draft` because `changes` is computed from it in the same render.
  useUpdateEffect(() => dispatch(keepFormDraft({ form, draft: changes })), [draft]);
  return { draft, changes };
}

function Editor({ peep, editorKey }: { peep: Peep; editorKey: string }) {
  const dispatch = useDispatch();
  const { draft, changes } = useProfileDraft(peep);
  const isComplete = useIsProfileComplete();
  const hasFacebook = useTSelector(state => !!state.user.fbToken);
  // Scrolling is switched off while a photo is dragged, otherwise the page would compete for the
  // same gesture.
  const [isDragging, setIsDragging] = useState(false);
  const [isValidating, setIsValidating] = useState(false);
  // The handle's error is held here, beside the form control, because `canSave` needs it. An empty
  // string means that there is none.
  const [handleError, setHandleError] = useState('');
  const { control, isReady, toSend, keep } = useRecordForm({
    about: 'profile',
    pk: peep.pk,
    values: {
      tagline: peep.tagline ?? '',
      handle: peep.handle ?? '',
      firstName: peep.first_name ?? '',
    } satisfies ProfileEdit,
  });

  // SAVE needs a ready form, a handle that is neither refused nor still being checked, at least
  // one photo, and no photo on its way.
  const canSave =
    isReady && !handleError && !isValidating && draft.photos.length > 0 && !draft.isPostingPhoto;
  const save = () => {
    keep();
    // The later spread wins: a fact in `changes` would replace a form value of the same name, and
    // `editorKey` comes last.
    dispatch(postProfileEditRequest({ ...toSend(), ...changes, editorKey }));
  };
  return (
    <>
      <EditorNavbar editorKey={editorKey}>
        <Button text="SAVE" mode="text" disabled={!canSave} loading={draft.isPostingProfile} onPress={save} />
      </EditorNavbar>
      <PageScroll
        isSaving={draft.isPostingProfile}
        scrollEnabled={!isDragging}
        contentContainerStyle={styles.form}
      >
        {!isComplete && (
          <Banner text="Add more photos to complete your profile" icon="circle" dismissable={false} />
        )}
        <ProfilePhotos
          setDragging={setIsDragging}
          cellSpacing={PHOTO_SPACING}
          onOpenFacebook={hasFacebook ? () => navigate('facebookAlbumPicker') : undefined}
        />
        <FormTextInput
          control={control}
          name="tagline"
          title="Bio"
          limit={PROFILE_TAGLINE_LIMIT}
          placeholder="Tell everyone about yourself, tap to start typing!"
          multiline
          scrollEnabled
        />
        <FormTextInput
          control={control}
          name="handle"
          title="Handle"
          limit={HANDLE_MAX_LEN}
          placeholder="myhandle"
          validateAsHandle
          setIsValidating={setIsValidating}
          setError={(_, { message }) => setHandleError(message ?? '')}
          clearErrors={() => setHandleError('')}
        />
        <FormTextInput
          control={control}
          name="firstName"
          title="First Name"
          rules={{ validate: isFilled }}
          limit={PROFILE_FIRST_NAME_LIMIT}
        />
        <Facts canShowAge={!!peep.birthday} />
      </PageScroll>
    </>
  );
}

/**
 * Shared by the waiting page and the editor; only the editor passes a SAVE button. Closing names
 * the route's key, so it does not depend on which route is on top.
 */
function EditorNavbar({ editorKey, children }: { editorKey: string; children?: ReactNode }) {
  const dispatch = useDispatch();
  return (
    <Navbar
      title="Editing Profile"
      hideBackButton
      closeButtonOnPress={() => dispatch(popRoute({ key: editorKey }))}
    >
      {children}
    </Navbar>
  );
}

/** Only the user's own profile says what they are told of. What lists bring of them must not overwrite the rest. */
const isWhole = (peep: Peep | undefined) => peep?.notifications_for_messages !== undefined;

/** Changes the user's profile. All but photos and accounts waits for SAVE. */
export default function ProfileEditPage({ route: { key } }: ScreenProps<'profileEdit'>) {
  const peepId = useCurrentPeepPkOr0();
  const peep = useCurrentPeep();
  const fetch = useRecordFetch(fetchPeep, { peepId });
  // A record that came from a list lacks fields, and the form would take them for empty. It
  // therefore counts as not loaded, and the page supplies the navbar itself until the editor
  // brings its own.
  const record = isWhole(peep) ? peep : null;
  return (
    <RecordPage
      record={record}
      fetch={fetch}
      navbar={record ? null : <EditorNavbar editorKey={key} />}
      outlines={<Outlines of="fields" />}
    >
      {found => <Editor peep={found} editorKey={key} />}
    </RecordPage>
  );
}

/**
 * `minHeight` instead of a height lets a row grow with larger text, and the bottom padding of 64
 * leaves room below the last button.
 */
const styles = StyleSheet.create({
  form: { gap: 16, padding: 16, paddingBottom: 64 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 48 },
  birthday: { paddingHorizontal: 8, borderRadius: 4, backgroundColor: palette.surface },
  label: type.detail,
  gender: { gap: 8 },
  genders: { flexWrap: 'wrap' },
  choices: { margin: 0 },
});
