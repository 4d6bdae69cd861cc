/*
 * Puts navbars, banners and tap handling straight on the page and opens dialogs, snacks, a menu
 * sheet and a modal card from buttons. Dialogs are plain function calls and snacks are dispatched
 * to the store, while the menu and the card are rendered from local state. Closing runs the other
 * way: the overlay calls back, the state goes to null, and the overlay is no longer rendered.
 */
import { NavigationContext } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { useDispatch } from 'react-redux';

import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { OkoTextButton } from '../../Components/Buttons/OkoTextButton';
import { MultiTapHandler } from '../../Components/frame/MultiTapHandler';
import { Navbar, PlaceholderNavbar } from '../../Components/frame/Navbar';
import { Banner } from '../../Components/overlays/Banner';
import { MenuCell } from '../../Components/overlays/MenuCell';
import { MenuSheet } from '../../Components/overlays/MenuSheet';
import { ModalCard } from '../../Components/overlays/ModalCard';
import { Overlay } from '../../Components/overlays/Overlay';
import { confirm, promptText, showAlert } from '../../foundation/alert';
import { palette } from '../../foundation/theme';
import { enqueueGlobalSnack } from '../../state/slices/globalSnacks';
import { Example } from './Example';
import { groups, photo } from './samples';

const press = () => {};

/**
 * Mounted while the menu is open and gone afterwards, so the checkbox starts blank at each
 * opening. Gestures need a GestureHandlerRootView above them, and this one fills the overlay.
 * onClose goes to the overlay and to the sheet, so either can end the menu.
 */
function Menu({ onClose }: { onClose: () => void }) {
  // Toggled by the middle cell, whose handler swaps the checkbox icon and doesn't call onClose.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <Overlay transparent onRequestClose={onClose}>
      <GestureHandlerRootView style={styles.fill}>
        {/* Outside of a route, closing the sheet must not go back. */}
        <NavigationContext value={undefined}>
          <MenuSheet aria-label="A menu" onClose={onClose}>
            <MenuCell icon="share-variant" title="Share" onPress={press} />
            <MenuCell
              icon="eye"
              title="Open to join"
              description="Anybody who sees this plan may come along, friends of friends included."
              accessoryIcon={isOpen ? 'checkbox-marked' : 'checkbox-blank-outline'}
              onPress={() => setIsOpen(!isOpen)}
            />
            <MenuCell title="Only a title" onPress={press} />
          </MenuSheet>
        </NavigationContext>
      </GestureHandlerRootView>
    </Overlay>
  );
}

export function OverlayExamples() {
  const dispatch = useDispatch();
  // One value instead of two flags, so the menu and the card can't be open together. Null means
  // that neither is.
  const [opened, setOpened] = useState<'menu' | 'card' | null>(null);
  // Shown in the title of the tap example. Each of the three gestures writes its own text, so the
  // title names the one that was recognised last.
  const [tapped, setTapped] = useState('nothing yet');
  // The common way out: the menu, the card's overlay, the card itself and its footer button are
  // all given this.
  const close = () => setOpened(null);
  // Dispatches four in a row without waiting, in four forms: bare text, a title with a picture, a
  // title with a group, and an icon with its own dismiss text. They go to the store of the nearest
  // Provider, so the GlobalSnackbar meant to show them has to sit under the same one, as it does
  // in Gallery.
  const showSnacks = () => {
    dispatch(enqueueGlobalSnack({ text: 'Link copied to clipboard' }));
    dispatch(
      enqueueGlobalSnack({ title: 'Mara', text: 'Are you there already?', imageUrl: photo(1).image_url }),
    );
    dispatch(enqueueGlobalSnack({ title: 'Night swimmers', text: 'Theo: bring towels', huddle: groups[0] }));
    dispatch(enqueueGlobalSnack({ text: 'Somebody liked your post', iconName: 'bell', dismissText: 'Open' }));
  };
  // The confirm and prompt buttons drop the answer, and void marks that as intended: the dialogs
  // are here to be looked at, and nothing on the page depends on what was chosen or typed.
  return (
    <>
      <Example title="Navbar: title and actions, close button, long title; PlaceholderNavbar">
        <Navbar title="Plans">
          <OkoIconButton icon="magnify" label="Search" onPress={press} />
          <OkoIconButton icon="dots-vertical" label="More" onPress={press} />
        </Navbar>
        <Navbar title="New plan" hideBackButton closeButtonOnPress={press} />
        <Navbar
          title="Everybody who ever danced at the old foundry meets again for one night and one band"
          backButtonOnPress={press}
        />
        <PlaceholderNavbar />
      </Example>
      <Example title="Dialogs: message, choice, question, field">
        <OkoTextButton
          text="Alert"
          onPress={() => showAlert('Sorry!', 'That did not work. Please try again.')}
        />
        <OkoTextButton
          text="Confirm"
          onPress={() => void confirm({ title: 'Leave this plan?', confirm: 'Leave', destructive: true })}
        />
        <OkoTextButton text="Prompt" onPress={() => void promptText('Name of the album', 'Summer')} />
      </Example>
      <Example title="Snacks, MenuSheet, ModalCard">
        <OkoTextButton text="Four snacks" onPress={showSnacks} />
        <OkoTextButton text="Menu" onPress={() => setOpened('menu')} />
        <OkoTextButton text="Card" onPress={() => setOpened('card')} />
      </Example>
      <Example title="Banner: flick it upwards; not dismissable">
        <Banner
          text="Enable notifications to know when Mara responds."
          icon="bell"
          iconSize={16}
          onPress={press}
        />
        <Banner text="Add two more photos" dismissable={false} backgroundColor={palette.accent} />
      </Example>
      <Example title={`MultiTapHandler: ${tapped}`}>
        <MultiTapHandler
          onSingleTap={() => setTapped('one tap')}
          onDoubleTap={() => setTapped('two taps')}
          onLongPress={() => setTapped('a long press')}
        >
          <View style={styles.target}>
            <Text style={styles.text}>Tap, tap twice or hold</Text>
          </View>
        </MultiTapHandler>
      </Example>
      {opened === 'menu' && <Menu onClose={close} />}
      {opened === 'card' && (
        <Overlay transparent animationType="fade" onRequestClose={close}>
          <View style={styles.backdrop}>
            <ModalCard
              title="You found a crew"
              text="Theo and June go to the same festival. Say hey before somebody else does."
              hasCloseButton
              onClose={close}
              footer={<OkoTextButton text="Say hey" onPress={close} />}
            />
          </View>
        </Overlay>
      )}
    </>
  );
}

/**
 * backdrop fills the overlay, centres the card and dims the page, which still shows through as the
 * black is at 0.6 and the overlay is transparent. fill has to stretch too, or the root view would
 * be no larger than its content.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  target: { padding: 24, borderRadius: 12, alignItems: 'center', backgroundColor: palette.surface },
  text: { color: palette.text },
});
