/*
 * Creates a weekly plan story or edits an existing one. With a plan id in the route, the story is
 * fetched first and the form opens once its days are in the store; without one, the form opens at
 * once on suggested or handed-over days. The form lives in useRecordForm, and its fields feed the
 * text, place, people, schedule and visibility widgets. For an existing story the schedule field
 * holds just the user's answers, which are laid over the stored week for display and again, after
 * a refresh, for sending. Saving therefore runs in a fixed order: collect the draft, refresh,
 * merge, save.
 */
import { useEffect, useState } from 'react';
import { useController } from 'react-hook-form';
import { Keyboard, KeyboardAvoidingView, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch, useStore } from 'react-redux';

import { fetchPlan, savePlan } from '../../api/endpoints/plans';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { OkoTextButton } from '../../Components/Buttons/OkoTextButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { NavBackButton, Navbar } from '../../Components/frame/Navbar';
import { RecordPage } from '../../Components/frame/RecordPage';
import { OkoTextInput } from '../../Components/inputs/OkoTextInput';
import { LoadFailure } from '../../Components/lists/LoadFailure';
import { Outlines } from '../../Components/lists/Outlines';
import { Icon } from '../../Components/media/Icon';
import { PlanStoryActivityPreview } from '../../Components/plans/PlanStoryActivityPreview';
import { StoryGradient } from '../../Components/plans/StoryGradient';
import { TimeAgoText } from '../../Components/texts/TimeAgoText';
import { confirm } from '../../foundation/alert';
import { anyOf } from '../../foundation/chance';
import { now } from '../../foundation/clock';
import { notSaved } from '../../foundation/errors';
import { PLAN_DESCRIPTION_CHAR_LIMIT } from '../../foundation/limits';
import type { GooglePlace } from '../../foundation/places';
import { commonStyles } from '../../foundation/styles';
import { palette, storyGradients } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeepPk, useSelectPlan } from '../../hooks/lookups';
import { useCanCreatePlan } from '../../hooks/planCreation';
import { usePresent } from '../../hooks/present';
import { useTutorial } from '../../hooks/tutorials';
import { useAsk } from '../../hooks/useAsk';
import { useBackButton } from '../../hooks/useBackButton';
import { useCloseScreen } from '../../hooks/useCloseScreen';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { useFieldInSight } from '../../hooks/useFieldInSight';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { useRecordForm } from '../../hooks/useRecordForm';
import { useTSelector } from '../../hooks/useTSelector';
import { navigate } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import { useIsKeyboardOpen } from '../../platform/keyboard';
import { isEqual } from '../../state/equality';
import { popRoute } from '../../state/navigationActions';
import {
  getDefaultChildPlanViews,
  getInitialContainedPlanViews,
  nextPlanCreationPeriodStr,
  planCanShowThisWeek,
  type DayView,
} from '../../state/planTimes';
import type { Pk, Plan } from '../../state/records';
import type { RootState } from '../../state/rootReducer';
import { getCurrentCity } from '../../state/slices/place';
import { promptFriendAddShown } from '../../state/slices/prompts';
import { PeepPlanListWidget } from './PeepPlanListWidget';
import { PlanScheduleCreationWidget } from './PlanScheduleCreationWidget';
import { PlanVisibilityWidget } from './PlanVisibilityWidget';
import {
  draftOf,
  newAnswers,
  toStoryForm,
  withAnswers,
  type ContainedView,
  type StoryDraft,
} from './storyForm';

/** The creator has gone by then. */
const NEXT_CARD_MS = 400;

interface NavbarProps {
  story?: Plan;
  /**
   * Editor passes its own leave here, so the arrow in the bar asks about unsaved changes just as
   * the system's back button does.
   */
  onLeave: () => void;
}

/** Above a story that exists already: how it looks, who saw it, and what else one can do with it. */
function EditorNavbar({ story, onLeave }: NavbarProps) {
  // Without a story the bar shrinks to the back button and the title: preview, activity and menu
  // need a pk, which a new story gets by being saved.
  return (
    <Navbar hideBackButton>
      <NavBackButton onPress={onLeave} />
      <View style={styles.title}>
        <Text numberOfLines={1} style={type.title}>
          Your Plan
        </Text>
        {!!story?.updated_on && (
          <Text numberOfLines={1} style={type.caption}>
            updated <TimeAgoText timeIso={story.updated_on} />
          </Text>
        )}
      </View>
      {story && (
        <>
          <OkoIconButton
            icon="view-carousel"
            label="Preview"
            onPress={() => navigate('planStoryViewer', { planIds: [story.pk] })}
          />
          <PlanStoryActivityPreview planId={story.pk} />
          <OkoIconButton
            icon="dots-horizontal"
            label="More"
            onPress={() => navigate('planStoryMenu', { planId: story.pk })}
          />
        </>
      )}
    </Navbar>
  );
}

interface PlaceProps {
  /**
   * Null until a place is known. The widget then draws a border around itself, and the save button
   * stays disabled.
   */
  place: GooglePlace | null;
  onChange: (place: GooglePlace) => void;
}

/**
 * The picker gets onChange as a route parameter and calls back into this form from its own screen.
 * The border depends on the place, the wording on its name: a place with an empty name has no
 * border but still reads "choose where".
 */
const PlanLocationWidget = ({ place, onChange }: PlaceProps) => (
  <PressableOpacity
    onPress={() =>
      navigate('placePicker', { initialGooglePlace: place ?? undefined, onChangePlace: onChange })
    }
    style={[styles.place, !place && styles.missing]}
  >
    <Icon name="map-marker" size={18} color={palette.text} />
    <Text style={[type.body, !place && styles.dim]}>{place?.name || 'choose where'}</Text>
  </PressableOpacity>
);

interface EditorProps {
  story?: Plan;
  /**
   * Days handed over by the route, for instance those picked on the card that asks about this
   * week. They enter both the starting values and what the form is told was asked for.
   */
  days?: DayView[];
}

/**
 * Serves both cases, and `story` decides between them: it changes what the schedule field holds,
 * whether a change is needed before saving, and what follows a save. StoryEditor passes a story
 * whose child_plans are loaded.
 */
function Editor({ story, days }: EditorProps) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const { bottom } = useSafeAreaInsets();
  const city = useTSelector(state => state.place.recommendedCities[0]);
  const me = useCurrentPeepPk();
  const { planCreationStart } = useCanCreatePlan();
  // While the keyboard is up, DONE takes the place of the visibility choice and the save button,
  // so the keyboard has to go before one can save.
  const isTyping = useIsKeyboardOpen();
  const inSight = useFieldInSight();
  // Drawn in the state's initialiser, so the colours stay the same through all renders of this
  // page. They serve new stories; an existing one is coloured by its plan id.
  const [gradient] = useState(() => anyOf(storyGradients));
  // The draft is derived from the store, possibly as a new object on each run; isEqual compares
  // the results so that an equal draft need not count as a change.
  const saved = useTSelector(state => draftOf(story, state, days), isEqual);
  // The place falls back in steps: the saved one, then the first recommended city, then null. With
  // null the story can't be saved until the user picks a place.
  const { control, isDirty, toSend, keepUntilSaved, forget } = useRecordForm<StoryDraft>({
    about: 'story',
    pk: story?.pk,
    // The city is a suggestion, no change by the user.
    values: { ...saved, locationData: saved.locationData ?? city ?? null },
    asked: days && { containedPlanViews: days },
  });
  const { field: text, fieldState } = useController({ control, name: 'descriptionPublic' });
  // Follows the focus of the description field, whereas isTyping follows the keyboard. It serves
  // to hold back the tutorial hint.
  const [isWriting, setIsWriting] = useState(false);
  const place = useController({ control, name: 'locationData' }).field;
  const people = useController({ control, name: 'peepPlanViews' }).field;
  const schedule = useController({ control, name: 'containedPlanViews' }).field;
  // The full list of days as the store has it now. It is the base on which an existing story's
  // answers are shown and against which new ones are worked out.
  const week = useTSelector(state => getInitialContainedPlanViews(story, state), isEqual);
  // The two cases store different things in the same field: a new story keeps the complete list,
  // an existing one the answers alone. Read `views`, not schedule.value, wherever the whole week
  // is needed.
  const views = story ? withAnswers(week, schedule.value) : schedule.value;
  // The widget hands back the complete list. For an existing story it is reduced against `week`
  // before it enters the form, the counterpart of withAnswers above; storing the full list instead
  // would carry untouched days along as if they were answers.
  const changeViews = (changed: ContainedView[]) =>
    schedule.onChange(story ? newAnswers(week, changed) : changed);
  const lastDay = schedule.value.at(-1);
  // A new story is outdated from the very moment its last day ends, since equality counts. With no
  // days or no end time, Date.parse('') gives NaN, the comparison is false and nothing is
  // replaced. Existing stories are left out here because StoryEditor checks them.
  const isLastWeek = usePresent(nowMs => !story && Date.parse(lastDay?.times?.upper ?? '') <= nowMs);
  // As an effect event it can use the present `me` and schedule while the effect below depends on
  // isLastWeek alone. It replaces the whole list, including days the user has already changed.
  const planThisWeek = useEffectEvent(() => schedule.onChange(getDefaultChildPlanViews(me)));
  useEffect(() => {
    // Whoever left a new story open last week would plan what nobody sees any more.
    if (isLastWeek) planThisWeek();
  }, [isLastWeek]);
  const visibility = useController({ control, name: 'visibility' }).field;
  const { tooltipSourceRef } = useTutorial(
    // Whoever writes already needs no hint, and no interruption.
    isWriting || fieldState.isDirty ? null : 'StoriesText',
    { tooltip: true, delay: 700 },
  );
  const closeScreen = useCloseScreen();
  // This fetch is a step of saving, so its failure is reported as a plan that was not saved.
  const [refresh, isRefreshing] = useAsk(fetchPlan, { failed: notSaved('Your Plan') });
  // On success the screen closes. What `next` describes differs by case: an edited story shows no
  // further card, a new one opens the follow-up card after 400 ms.
  const [save, isSending] = useAsk(savePlan, {
    done: closeScreen,
    next: ({ result: planId }) => ({
      show() {
        if (story) return;
        setTimeout(() => navigate('postPlanCreationModal', { planId }), NEXT_CARD_MS);
        // That card asks to look for friends, too, and nobody wants to be asked twice in a row.
        dispatch(promptFriendAddShown({ timeMs: now() }));
      },
      line: 'Your Plan is saved.',
      linkUrl: `zephora://plans/${planId}`,
    }),
    failed: notSaved('Your Plan'),
  });
  // Saving an existing story may take two requests. Joining both flags keeps the button disabled
  // and the spinner turning from the first to the second.
  const isSaving = isRefreshing || isSending;

  // `void` matters here: an effect may return nothing but a cleanup function, and dispatch returns
  // something else.
  useEffect(() => void dispatch(getCurrentCity({ force: false })), [dispatch]);
  // Gives a falsy result when the refresh fails, without having sent anything. The promise goes to
  // keepUntilSaved, so each way out has to settle it.
  const saveChanges = async () => {
    const draft = toSend();
    // A new story already holds its complete list, and an edit that leaves the days alone sends
    // none. Both skip the refresh and go straight to save.
    if (story && draft.containedPlanViews) {
      // The server takes all days or none.
      if (!(await refresh({ planId: story.pk }))) return undefined;
      // Read from the store after the refresh. The `story` and `week` of this closure date from
      // the render in which the button was pressed and would miss what was just fetched.
      const state = store.getState();
      const newest = getInitialContainedPlanViews(state.entities.plans.get(story.pk), state);
      // Suppose the user changed one day here while another was changed on a second device. The
      // refreshed list brings the second change, and the user's own answer is laid on top, so both
      // are sent.
      draft.containedPlanViews = withAnswers(newest, draft.containedPlanViews);
    }
    return save(toStoryForm(draft, story?.pk));
  };
  const submit = () => void keepUntilSaved(saveChanges());
  // Asks just when there are changes and no save is running. During a save one leaves at once, and
  // the draft is not forgotten, so it isn't lost should the save fail.
  const leave = async () => {
    if (isDirty && !isSaving) {
      const isSure = await confirm({
        title: 'Are you sure you want to go back?',
        text: 'You have unsaved changes',
        confirm: 'Go back',
      });
      if (!isSure) return;
      // Forgotten after the user has agreed, and before the route goes. Declining returns above
      // with the draft untouched.
      forget();
    }
    dispatch(popRoute());
  };
  // Takes over the back button while there are changes; otherwise back does what it usually does.
  useBackButton(isDirty, () => void leave());
  const footnote = nextPlanCreationPeriodStr(planCreationStart);
  // A place, at least one entry of people and at least one day are required. An existing story
  // must also differ from what is saved: with all three present but nothing changed, UPDATE stays
  // disabled, while SET would be enabled.
  const isReady =
    !!place.value && people.value.length > 0 && views.length > 0 && (!story || isDirty) && !isSaving;

  // The lower padding drops the safe area while typing, as the keyboard covers that edge: with an
  // inset of 34 it is 42 at rest and 8 with the keyboard up.
  return (
    <KeyboardAvoidingView behavior="padding" style={commonStyles.page}>
      <EditorNavbar story={story} onLeave={() => void leave()} />
      <View style={styles.body}>
        <StoryGradient
          planId={story?.pk}
          colors={story ? undefined : gradient}
          darkenBy={story ? 1 : undefined}
          vertical
        />
        <ScrollView
          {...inSight}
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          onScrollBeginDrag={Keyboard.dismiss}
          contentContainerStyle={[styles.content, isSaving && commonStyles.resting]}
        >
          <View ref={tooltipSourceRef} collapsable={false}>
            <OkoTextInput
              multiline
              maxLength={PLAN_DESCRIPTION_CHAR_LIMIT}
              value={text.value}
              onChangeText={text.onChange}
              onFocus={() => setIsWriting(true)}
              onBlur={() => setIsWriting(false)}
              placeholder="Tap to add what you're up to this week"
              placeholderTextColor="#ffffffcc"
              selectionColor="white"
              aria-label="What are you up to?"
              style={styles.input}
            />
          </View>
          <PlanLocationWidget place={place.value} onChange={place.onChange} />
          <PeepPlanListWidget peepPlanViews={people.value} onChange={people.onChange} />
          <PlanScheduleCreationWidget containedPlanViews={views} setChildPlanViews={changeViews} />
        </ScrollView>
      </View>
      <View style={[styles.bottom, { paddingBottom: isTyping ? 8 : bottom + 8 }]}>
        {!!footnote && (
          <Text style={type.caption} numberOfLines={2}>
            {footnote}
          </Text>
        )}
        <View style={styles.buttons}>
          {isTyping ? (
            <OkoTextButton text="DONE" onPress={() => Keyboard.dismiss()} style={styles.done} />
          ) : (
            <>
              <View style={isSaving && commonStyles.resting}>
                <PlanVisibilityWidget visibility={visibility.value} onChange={visibility.onChange} />
              </View>
              <OkoTextButton
                text={story ? 'UPDATE' : 'SET'}
                enabled={isReady}
                loading={isSaving}
                onPress={submit}
                style={styles.save}
              />
            </>
          )}
        </View>
      </View>
    </KeyboardAvoidingView>
  );
}

/**
 * Stands between the route and the form: it fetches the story, waits for its days and turns away
 * stories that can no longer be edited.
 */
function StoryEditor({ planId, days }: { planId: Pk; days?: DayView[] }) {
  const story = useSelectPlan(planId);
  const fetch = useRecordFetch(fetchPlan, { planId });
  // Days belong to the story's record, and some answers leave them out.
  const record = story?.child_plans ? story : null;
  // Whoever left the page open last week would change what nobody sees any more.
  const isOver = usePresent(nowMs => !!record && !planCanShowThisWeek(record, nowMs));
  // Compared with false on purpose: a story not loaded yet has no `active` and must not read as
  // removed. Likewise isOver needs a record. If both hold, the removal is what gets told.
  if (story?.active === false || isOver)
    return (
      <View style={commonStyles.page}>
        <Navbar title="Your Plan" />
        <LoadFailure text={story?.active === false ? 'Your Plan is removed.' : 'Your Plan is over.'} />
      </View>
    );
  // Until there is a record the page brings its own bar; afterwards Editor draws one, so there are
  // never two.
  return (
    <RecordPage
      record={record}
      fetch={fetch}
      navbar={record ? null : <Navbar title="Your Plan" />}
      outlines={<Outlines of="fields" />}
    >
      {found => <Editor story={found} days={days} />}
    </RecordPage>
  );
}

/** Says on which days of the week one may go out. */
export default function PlanStoryCreator({ route }: ScreenProps<'planStoryCreator'>) {
  const { initialPlanId, initialContainedPlanViews } = route.params ?? {};
  // A missing id means a new story. The two branches render different components, so form state
  // isn't shared between them.
  return initialPlanId ? (
    <StoryEditor planId={initialPlanId} days={initialContainedPlanViews} />
  ) : (
    <Editor days={initialContainedPlanViews} />
  );
}

/**
 * The place button is at least 44 high with a radius of 22, half of that, which rounds its ends
 * fully.
 */
const styles = StyleSheet.create({
  title: { flex: 1 },
  body: { flex: 1, overflow: 'hidden', borderRadius: 16, marginHorizontal: 4 },
  content: { gap: 20, padding: 16 },
  input: { minHeight: 96, color: palette.text, fontSize: 18 },
  place: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 12,
    borderRadius: 22,
    backgroundColor: '#00000033',
  },
  dim: { opacity: 0.7 },
  /** What SET waits for. */
  missing: { borderWidth: 2, borderColor: palette.text },
  bottom: { gap: 8, paddingTop: 12, paddingHorizontal: 16 },
  buttons: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  done: { marginLeft: 'auto' },
  /** The spinner turns beside the word. */
  save: { paddingHorizontal: 40 },
});
