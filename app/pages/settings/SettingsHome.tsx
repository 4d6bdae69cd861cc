/*
 * Builds the settings page as data: sections of rows, each with a key, a title and what a press
 * does, which `SettingsSections` then draws. The rows follow the store, so the phone number, the
 * notification setting and membership of the dev team decide what they say and which of them
 * appear. Presses lead to another screen, open a web page or dispatch an action. The hooks behind
 * the rows run at each render, whether or not their rows are shown.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { readableVersion } from '../../api/deviceInfo';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { Navbar } from '../../Components/frame/Navbar';
import { FAQ_URL, MERCH_URL, PRIVACY_POLICY_URL, TERMS_OF_USE_URL } from '../../foundation/addresses';
import { confirm } from '../../foundation/alert';
import getEnvironment from '../../foundation/environment';
import { commonStyles } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { smartTruncate } from '../../foundation/wording';
import { useCurrentPeep, useIsDevTeam } from '../../hooks/lookups';
import { useMaybeShowOkoGame, useRefreshNotificationPermissions } from '../../hooks/prompts';
import { useTSelector } from '../../hooks/useTSelector';
import { navigate, opens } from '../../navigation/helpers';
import { nativeModules } from '../../platform/nativeModules';
import { openUrl } from '../../state/navigationActions';
import { fetchOkoMatchConf } from '../../state/requestConfs';
import { setDevZadavVisibility } from '../../state/slices/appConfig';
import { resetTutorial } from '../../state/slices/tutorial';
import { logout } from '../../state/slices/user';
import { NotificationsOff } from './NotificationsOff';
import { SettingsSections, type SettingsRow, type SettingsSection } from './SettingsSections';
import { useUnlinkPhone } from './useUnlinkPhone';

const EMAIL_CHARS = 30;

/**
 * In React Native, requiring an image gives a number that stands for the bundled asset, hence the
 * cast.
 */
const mascotButton = require('../../../assets/images/mascotButton.png') as number;

/**
 * Runs in a press handler, where a React error boundary does not catch what is thrown.
 */
function forceCrash() {
  throw new Error('A crash that was asked for in the settings');
}

/**
 * Rows for the dev team. As a hook it has to run for everybody; `useSections` decides whether the
 * result is used.
 */
function useDeveloperRows(): SettingsRow[] {
  const dispatch = useDispatch();
  const email = useCurrentPeep()?.email;
  // Without a space of their own, users get no "Your Space" row, as there would be no address to
  // open.
  const spaceId = useTSelector(state => state.user.ownSpaceId);
  const isMapVisible = useTSelector(state => state.devSettings.zadavIsVisible);
  // `smartTruncate` returns more than the text, so its first element is taken for the email row.
  return [
    {
      key: 'DEV_ZADAV_VISIBILITY',
      title: 'Zadav Tab Visible',
      switchState: isMapVisible,
      // The new value goes to the store and comes back as `isMapVisible`, which is what moves the
      // switch.
      toggleSwitch: visible => dispatch(setDevZadavVisibility({ visible })),
    },
    {
      key: 'EMAIL',
      title: 'Email',
      rightText: email ? smartTruncate(email, EMAIL_CHARS)[0] : 'Tap to add email',
      ...opens('emailConfirmationModal'),
    },
    { key: 'GALLERY', title: 'Component Gallery', ...opens('gallery') },
    { key: 'FEED_TEST', title: 'Feed Tester', ...opens('feedTst') },
    ...(spaceId
      ? [
          {
            key: 'SPACE_DEV',
            title: 'Your Space',
            // A link into the app itself, so it goes without the `inBrowser` flag that the web
            // pages below carry.
            onPress: () => dispatch(openUrl({ url: `zephora://spaces/${spaceId}` })),
          },
        ]
      : []),
    { key: 'FORCE_CRASH', title: 'Force crash', onPress: forceCrash },
  ];
}

/**
 * Puts the sections together in the order of the array. Optional rows and sections are spread in
 * from a list that is either filled or empty, which keeps gaps and false values out of the result.
 */
function useSections(): SettingsSection[] {
  const dispatch = useDispatch();
  const phoneNumber = useCurrentPeep()?.phone_number;
  const unlinkPhone = useUnlinkPhone();
  const isDevTeam = useIsDevTeam();
  const developerRows = useDeveloperRows();
  // While this is false, the notifications section has the `NotificationsOff` line as its header;
  // otherwise its header is false and draws nothing.
  const hasNotifications = useTSelector(state => state.user.notificationsEnabled);

  // Returns a handler instead of opening the page, so `openPage(FAQ_URL)` can be called while the
  // rows are being built.
  const openPage = (url: string) => () => dispatch(openUrl({ url, inBrowser: true }));

  // The modal just tells the user about the reset; the dispatch after it does the work, whatever
  // the user does with the modal.
  const replayTutorial = () => {
    navigate('tutorialModal', {
      title: 'Tutorial Reset',
      text: 'You reset the tutorial. You will now see helpful hints as you use the app and discover more features.',
    });
    dispatch(resetTutorial());
  };

  // Logs out only after a yes in the dialog. The row does not wait for the promise this returns.
  const askToLogOut = async () => {
    if (await confirm({ title: 'Are you sure you want to log out?', confirm: 'Log Out' })) dispatch(logout());
  };

  // A configured "42" becomes 42. A missing value becomes NaN, which is falsy like 0, and the
  // guide's row is then left out.
  const guidePk = Number(getEnvironment.SAFE_TICKET_BUYING_GUIDE_PK);
  // Built in any case, but used below only with a valid key, so `threadDetail` is not opened for a
  // thread that does not exist.
  const ticketGuide: SettingsRow = {
    key: 'SAFE_TICKET_BUYING_GUIDE',
    title: 'Safe Ticket Buying Guide',
    accessoryIcon: 'chevron-right',
    ...opens('threadDetail', { forumThreadPk: guidePk }),
  };

  // The keys tell sections and rows apart, so a new one needs a key that is not yet taken.
  return [
    {
      key: 'CONTENT',
      rows: [
        {
          key: 'MY_CONTENT',
          title: 'My Stuff',
          accessoryIcon: 'chevron-right',
          ...opens('ownContent'),
        },
      ],
    },
    {
      key: 'NOTIFICATIONS',
      header: !hasNotifications && <NotificationsOff />,
      rows: [
        {
          key: 'NOTIFICATIONS_SCREEN',
          title: 'Notifications',
          accessoryIcon: 'chevron-right',
          ...opens('settingsNotifications'),
        },
      ],
    },
    {
      key: 'SUPPORT',
      rows: [
        {
          key: 'FAQ',
          title: 'Frequently Asked Questions',
          accessoryIcon: 'chevron-right',
          onPress: openPage(FAQ_URL),
        },
        ...(guidePk ? [ticketGuide] : []),
        { key: 'MERCH', title: "Oko's Shop", accessoryIcon: 'shopping', onPress: openPage(MERCH_URL) },
        {
          key: 'MESSAGE_OKO',
          title: 'Message Oko',
          accessoryIcon: 'message',
          // Dispatches a request and does not navigate. Whatever opens the conversation has to
          // react to that action.
          onPress: () => dispatch(fetchOkoMatchConf.requestAction()),
        },
      ],
    },
    {
      key: 'OTHER',
      rows: [
        {
          key: 'TERMS_OF_USE',
          title: 'Terms of Use',
          accessoryIcon: 'chevron-right',
          onPress: openPage(TERMS_OF_USE_URL),
        },
        {
          key: 'PRIVACY_POLICY',
          title: 'Privacy Policy',
          accessoryIcon: 'chevron-right',
          onPress: openPage(PRIVACY_POLICY_URL),
        },
        { key: 'RESET_TUTORIAL', title: 'Replay Tutorial', accessoryIcon: 'replay', onPress: replayTutorial },
        { key: 'LOGOUT', title: 'Log Out', accessoryIcon: 'logout', onPress: askToLogOut },
      ],
    },
    {
      key: 'ACCOUNT',
      rows: [
        {
          key: 'PHONE_LINK',
          title: 'Phone',
          rightText: phoneNumber || 'Tap to verify number',
          // One row with two uses: with a number it shows the number and starts the unlinking,
          // without one it invites the user to verify and opens that modal.
          onPress: () => (phoneNumber ? void unlinkPhone() : navigate('phoneVerifyModal')),
        },
        {
          key: 'BLOCKED',
          title: 'Block List',
          accessoryIcon: 'chevron-right',
          ...opens('peepBlockList'),
        },
        {
          key: 'DELETE',
          title: 'Request Deletion',
          ...opens('requestAccountDeletionModal'),
        },
      ],
    },
    { key: 'SYSTEM', rows: [{ key: 'VERSION', title: 'App Version', rightText: readableVersion() }] },
    ...(isDevTeam
      ? [{ key: 'DEV_SETTINGS', title: 'DEV SETTINGS (only visible to dev team)', rows: developerRows }]
      : []),
  ];
}

/** The way into the mascot's game, with the own high score. */
function GameButton() {
  // A missing score and a score of 0 both leave the number out, and the mascot stands alone.
  const highScore = useCurrentPeep()?.game_high_score;
  const showGame = useMaybeShowOkoGame();
  return (
    <PressableOpacity onPress={showGame} aria-label="Oko's game" style={styles.game}>
      <Image source={mascotButton} style={styles.mascot} />
      {!!highScore && <Text style={styles.score}>{highScore}</Text>}
    </PressableOpacity>
  );
}

export default function SettingsHome() {
  // The permission can be changed in the system's settings while the app is away, so it is looked
  // up again for this page, whose notifications section depends on it.
  useRefreshNotificationPermissions();
  // `useSections` is a hook although it is called inside the JSX, so no condition may come before
  // it. The game button needs the native side to have the game; without it the footer is empty.
  return (
    <View style={commonStyles.flex}>
      <Navbar title="Settings" />
      <SettingsSections sections={useSections()} footer={nativeModules.bridge.hasOkoGame && <GameButton />} />
    </View>
  );
}

/**
 * `alignSelf` keeps the game button as narrow as its content, at the right edge.
 */
const styles = StyleSheet.create({
  game: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-end', gap: 4, padding: 12 },
  mascot: { width: 16, height: 16 },
  score: { color: palette.textMedium, fontSize: 11 },
});
