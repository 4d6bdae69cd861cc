/*
 * Builds the outermost tree of the app and chooses the first page in it. The providers wrap a
 * boundary, the boundary wraps the root component, and that ends in a gate which reads three
 * values from the store. Each page behind the gate is loaded when it is needed, with a loading
 * view meanwhile. The login and profile pages hide the splash themselves, while the navigator
 * leaves that to its navigation container.
 */
import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { useEffect, type ComponentType } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { useTapGuard } from '../Components/Buttons/doubleTap';
import { lazyComponent } from '../Components/frame/lazyComponent';
import { CropHost } from '../Components/media/CropHost';
import { AlertHost } from '../Components/overlays/AlertHost';
import { LoadingModal } from '../Components/overlays/LoadingModal';
import { showAlert } from '../foundation/alert';
import { setDateLocale } from '../foundation/dates';
import getEnvironment from '../foundation/environment';
import { logError, safeMaybeLogglyUpload } from '../foundation/log';
import { AUTH_STATES } from '../foundation/session';
import { palette } from '../foundation/theme';
import { getCurrentLocale } from '../foundation/whereabouts';
import { useAppConfigSync, useSyncAnalytics } from '../hooks/activity';
import { useOnAppBackground } from '../hooks/appState';
import { useTSelector } from '../hooks/useTSelector';
import { cameraPhotos } from '../platform/cameraPhotos';
import { splash } from '../platform/splash';
import { selectAuthState, selectRehydrationComplete, selectUserActive } from '../state/selectors/core';
import { LastBoundary } from './LastBoundary';
import { forgetLaunchLinks } from './launchLink';
import { store } from './store';

/** Behind the splash nobody would see how the logo moves, and the start would wait for it. */
const Loading = () => (splash.isShown() ? null : <LoadingModal />);

/** A page for those who aren't in yet; once it is drawn, the splash leaves. */
const entrance = (load: () => Promise<{ default: ComponentType }>) =>
  lazyComponent(async () => {
    // This wait comes before the component exists, so the effect below can't run while the page's
    // code is still on its way.
    const { default: Page } = await load();
    return function Entrance() {
      useEffect(() => splash.hide(), []);
      return <Page />;
    };
  }, Loading);

/**
 * These are made once, outside of any component. Made while drawing, they would be new component
 * types each time, and React would throw away the state of the page.
 */
const LoginPage = entrance(() => import('../pages/login/LoginPage'));
const ProfileCreateContainer = entrance(() => import('../pages/login/ProfileCreateContainer'));
/**
 * This one doesn't use entrance: its container first follows the launch link and then hides the
 * splash, so nobody sees the start page flash by before the linked one.
 */
const RootNavigator = lazyComponent(async () => {
  // Dates that are drawn already would keep their American order.
  const [file] = await Promise.all([
    getEnvironment.justSpaces ? import('./SpacesRoot') : import('./RootNavigator'),
    setDateLocale(getCurrentLocale()).catch(logError),
  ]);
  // Only the module is of use here. A locale that failed was logged above and holds nothing up,
  // whereas a failed import makes the whole load fail.
  return file.default;
}, Loading);

/** Decides what a person sees first. */
function Gate() {
  const isRehydrated = useTSelector(selectRehydrationComplete);
  const authState = useTSelector(selectAuthState);
  const isActive = useTSelector(selectUserActive);
  // This check has to be first. Until the stored state is back, the login state says nothing
  // reliable, and somebody who is signed in could see the login page for a moment.
  if (!isRehydrated) return <Loading />;
  if (authState !== AUTH_STATES.LOGGED_IN) return <LoginPage />;
  // Being signed in isn't enough for the navigator: an account that isn't active goes to the
  // profile page until the store says otherwise.
  return isActive ? <RootNavigator /> : <ProfileCreateContainer />;
}

async function rescuePhoto() {
  if (await cameraPhotos.rescue())
    showAlert(
      'Your photo is in your library',
      'Your phone closed Zephora while the camera was open. Choose the photo from there to go on.',
    );
}

/**
 * The hooks here sit above the gate, so they run for people who aren't signed in too.
 */
function RootComponent() {
  // An effect may return nothing but its cleanup, so void drops the promise; catch keeps a failed
  // rescue from going unhandled.
  useEffect(() => void rescuePhoto().catch(logError), []);
  useOnAppBackground(safeMaybeLogglyUpload);
  useAppConfigSync();
  useSyncAnalytics();
  return <Gate />;
}

export function WrappedRootComponent() {
  // The function is returned, not called: React runs it as the cleanup when the root is unmounted,
  // not at the start.
  useEffect(() => forgetLaunchLinks, []);
  // The boundary lies inside the Provider because its fallback reads the store and dispatches to
  // it.
  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <Provider store={store}>
        <GestureHandlerRootView style={styles.root} {...useTapGuard()}>
          <LastBoundary>
            <BottomSheetModalProvider>
              <RootComponent />
            </BottomSheetModalProvider>
            <CropHost />
            <AlertHost />
          </LastBoundary>
        </GestureHandlerRootView>
      </Provider>
    </SafeAreaProvider>
  );
}

const styles = StyleSheet.create({
  root: { flex: 1, backgroundColor: palette.background },
});
