/*
 * Shows a web page under a bar with buttons for its history, for a reload and for opening it
 * elsewhere. The web view reports when a load starts, moves on and ends. What the bar needs from
 * these reports goes into state, while the thin progress line follows two shared values and moves
 * without a render. The history and reload buttons steer the view through its ref.
 */
import { useRef, useState } from 'react';
import { KeyboardAvoidingView, Platform, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { Navbar } from '../../Components/frame/Navbar';
import { LoadFailure } from '../../Components/lists/LoadFailure';
import { openOutside } from '../../foundation/outsideLinks';
import { commonStyles } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { useSystemBar } from '../../hooks/useSystemBar';
import type { ScreenProps } from '../../navigation/screenProps';
import { WebView, type WebPage, type WebViewHandle } from '../../platform/webView';

const PROGRESS_MS = 300;
const FINISH_MS = 500;
const FADE_MS = 700;

/** Shows an outside page inside the app. */
export default function WebBrowser({ route }: ScreenProps<'browser'>) {
  const { url } = route.params;
  // Starts with the url of the route, so that opening outside works before the first report, and
  // with both history buttons off until a report turns them on.
  const [page, setPage] = useState<WebPage>({ url, title: '', canGoBack: false, canGoForward: false });
  const view = useRef<WebViewHandle>(null);
  const systemBar = useSystemBar();
  // The loaded part, from 0 to 1; the style below turns it into a place on the screen.
  const progress = useSharedValue(0);
  const opacity = useSharedValue(1);

  // Sets both values without an animation, which also ends a fade still running from the page
  // before. The old title stays in the bar until the new page has ended loading, so the bar is not
  // blank in between.
  const onLoadStart = ({ url: startedUrl, canGoBack, canGoForward }: WebPage) => {
    opacity.set(1);
    progress.set(0);
    setPage(({ title }) => ({ url: startedUrl, title, canGoBack, canGoForward }));
  };
  // Filling up takes 500 ms and fading 700, so the line is seen full before it is gone. The url
  // stays the one from the last start; title and history come from this report.
  const onLoadEnd = ({ title, canGoBack, canGoForward }: WebPage) => {
    progress.set(withTiming(1, { duration: FINISH_MS }));
    opacity.set(withTiming(0, { duration: FADE_MS }));
    setPage(last => ({ url: last.url, title, canGoBack, canGoForward }));
  };
  // The line is as wide as the screen and is pushed out to the left by the part still to load: at
  // 0 it stands at -100%, at 0.25 at -75%, at 1 in its place. The screen's hidden overflow cuts
  // off what sticks out.
  const barStyle = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateX: `${100 * (progress.get() - 1)}%` }],
  }));

  // The web view gets the url of the route, which stays the same while the user follows links.
  // page.url only records what the view reports, and goes to the button that opens the page
  // outside, so a report never steers the view.
  return (
    <View style={styles.screen}>
      <Navbar title={page.title}>
        <OkoIconButton
          icon="open-in-app"
          label="Open outside the app"
          onPress={() => void openOutside(page.url)}
          style={styles.action}
        />
        <OkoIconButton
          icon="arrow-left-bold"
          label="Previous page"
          disabled={!page.canGoBack}
          onPress={() => view.current?.goBack()}
          style={styles.action}
        />
        <OkoIconButton
          icon="arrow-right-bold"
          label="Next page"
          disabled={!page.canGoForward}
          onPress={() => view.current?.goForward()}
          style={styles.action}
        />
        <OkoIconButton
          icon="refresh"
          label="Reload"
          onPress={() => view.current?.reload()}
          style={styles.action}
        />
      </Navbar>
      <Animated.View style={[styles.progress, barStyle]} />
      {/* An iPhone's pages make room for the keyboard by themselves. */}
      <KeyboardAvoidingView
        behavior="padding"
        enabled={Platform.OS === 'android'}
        style={[commonStyles.flex, { marginBottom: systemBar }]}
      >
        <WebView
          ref={view}
          uri={url}
          onLoadStart={onLoadStart}
          onLoadProgress={part => progress.set(withTiming(part, { duration: PROGRESS_MS }))}
          onLoadEnd={onLoadEnd}
          failure={
            <View style={styles.failure}>
              <LoadFailure onTryAgain={() => view.current?.reload()} />
            </View>
          }
        />
      </KeyboardAvoidingView>
    </View>
  );
}

/**
 * The failure lies over the whole web view with a background of its own, so nothing of a half
 * loaded page shows through.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden', backgroundColor: palette.background },
  // On the smallest phones the last one would leave the bar.
  action: { marginHorizontal: 2 },
  failure: { ...StyleSheet.absoluteFill, backgroundColor: palette.background },
  progress: { height: 2, backgroundColor: palette.primary },
});
