/*
 * Runs the editor of a group chat, for a new one as well as for an existing one. The route
 * decides: with a convoPk the record is loaded first and turned into a draft, otherwise a fresh
 * draft is made, perhaps from a bubble. Editor holds the form and sends it off in one of three
 * ways: a patch, a direct creation, or a further screen where the creator meets the requirement.
 * Tags are chosen in an overlay and written into the same form.
 */
import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { useDispatch } from 'react-redux';

import { fetchSingleConvo, patchHuddle } from '../../api/endpoints/chat';
import { BubbleChooser } from '../../Components/bubbles/BubbleChooser';
import { FormPage } from '../../Components/frame/FormPage';
import { Navbar } from '../../Components/frame/Navbar';
import { RecordPage } from '../../Components/frame/RecordPage';
import { Outlines } from '../../Components/lists/Outlines';
import { Overlay } from '../../Components/overlays/Overlay';
import { notSaved } from '../../foundation/errors';
import { palette } from '../../foundation/theme';
import { useSelectBubble, useSelectHuddleOrGathering } from '../../hooks/lookups';
import { useAsk } from '../../hooks/useAsk';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { useRecordForm } from '../../hooks/useRecordForm';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import type { Bubble, Pk } from '../../state/records';
import { fetchRecommendedHuddlesConf } from '../../state/requestConfs';
import { HuddleEditPage } from './HuddleEditPage';
import { draftOf, checkDraft, newDraft, tagOf, toForm, type HuddleDraft } from './huddleForm';
import { useCreateHuddle } from './useCreateHuddle';

/**
 * Starts again at offset 0 with reset set, as the request is for a list that should now take in
 * the new chat.
 */
const FIRST_PAGE = { limit: 20, offset: 0, onlyFeatured: false, reset: true };
const EDIT = 'Edit Group Chat';

interface EditorProps {
  start: HuddleDraft;
  /**
   * Its presence switches the editor from creating to changing, in the titles as well as in the
   * call that saves.
   */
  convoPk?: Pk | null;
  /**
   * The bubble that a new chat was started from. An existing chat is edited without it.
   */
  bubbleId?: Pk | null;
}

function Editor({ start, convoPk, bubbleId }: EditorProps) {
  const dispatch = useDispatch();
  const { control, isDirty, isReady, getValues, setValue, toSend, formKey, keep, keepUntilSaved } =
    useRecordForm({
      about: 'group chat',
      pk: convoPk,
      values: start,
      resolver: checkDraft,
    });
  // Identifies this very screen in the navigation. It goes both to the direct creation and to the
  // modal, so either way of creating refers to the same editor.
  const editorKey = useRoute().key;
  const closeScreen = useCloseScreen();
  const [isTagging, setIsTagging] = useState(false);
  // The recommendations belong to a bubble, so they are requested again only if the editor was
  // opened with one.
  const [create, isCreating] = useCreateHuddle(editorKey, () => {
    if (bubbleId) dispatch(fetchRecommendedHuddlesConf.requestAction({ ...FIRST_PAGE, bubbleId }));
  });
  const [change, isChanging] = useAsk(patchHuddle, {
    done: closeScreen,
    failed: notSaved('Your group chat'),
  });
  const isSaving = isCreating || isChanging;

  // An existing chat is patched with what toSend gives, while a new one is created from the whole
  // draft. A new chat that demands a photo or an answer is not created here; its form travels on
  // to the modal.
  const save = () => {
    const draft = getValues();
    const form = { ...toForm(draft), formKey: formKey() };
    // The tags are taken out because the patch names them bubbleIds. Without tags in the result
    // bubbleIds stays undefined; an emptied list is truthy, so removing the last tag is still
    // sent.
    const { tags, ...changes } = toSend();
    if (convoPk) void keepUntilSaved(change({ ...changes, convoPk, bubbleIds: tags && form.bubbleIds }));
    else if (draft.joinReqType === 'NONE') void keepUntilSaved(create(form));
    else {
      // Called before leaving for the modal, where nothing has been saved yet; keepUntilSaved goes
      // along for the creation there.
      keep();
      // The creator is the first to meet the requirement, on the card that others will see.
      navigate('huddleModal', { ...form, editorKey, keepUntilSaved });
    }
  };
  // Closes the overlay in any case, and adds a tag only if a bubble was chosen. React Hook Form
  // does not mark a field dirty on setValue by itself, and without that a new tag alone would not
  // enable saving.
  const tag = (bubble?: Bubble) => {
    setIsTagging(false);
    if (bubble)
      setValue('tags', [...getValues('tags'), tagOf(bubble)], { shouldDirty: true, shouldValidate: true });
  };

  return (
    <>
      <FormPage
        title={convoPk ? EDIT : 'Create Group Chat'}
        action={convoPk ? 'SAVE' : 'CREATE'}
        color={palette.huddle}
        isReady={isDirty && isReady}
        isSaving={isSaving}
        onSave={save}
      >
        <HuddleEditPage control={control} addBubbleTag={() => setIsTagging(true)} />
      </FormPage>
      <Overlay visible={isTagging} hardwareAccelerated onRequestClose={() => setIsTagging(false)}>
        <BubbleChooser
          title="Tag an Event"
          didChooseBubble={tag}
          dismiss={() => setIsTagging(false)}
          excludedBubblePks={[null, ...getValues('tags').map(({ pk }) => pk)]}
        />
      </Overlay>
    </>
  );
}

/**
 * Editor is mounted only once there is a record, since its draft is computed from it. The navbar
 * here covers the time before that; afterwards the form page brings its own title.
 */
function HuddleEditor({ convoPk }: { convoPk: Pk }) {
  const huddle = useSelectHuddleOrGathering(convoPk);
  const fetch = useRecordFetch(fetchSingleConvo, { convoPk });
  return (
    <RecordPage
      record={huddle}
      fetch={fetch}
      navbar={huddle ? null : <Navbar title={EDIT} />}
      outlines={<Outlines of="fields" />}
    >
      {loaded => <Editor start={draftOf(loaded)} convoPk={convoPk} />}
    </RecordPage>
  );
}

/** Creates a group chat, or changes what one is about and who gets in. */
export default function HuddleEditPageContainer({ route }: ScreenProps<'huddleEdit'>) {
  const { convoPk, bubbleId } = route.params;
  const bubble = useSelectBubble(bubbleId);
  // An existing chat takes precedence: with both keys in the route, the bubble plays no part.
  return convoPk ? (
    <HuddleEditor convoPk={convoPk} />
  ) : (
    <Editor start={newDraft(bubble)} bubbleId={bubbleId} />
  );
}
