/*
 * Turns the links within a text into parts that can be pressed. Hyperlink sends string children
 * through findLinks and draws the stretches that have a url as TextLink, the rest as plain text.
 * LinkingText wraps it with the app's own behaviour: a press goes to the address, a long press
 * copies it.
 */
import { Children, Fragment, memo, useMemo } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';
import { useDispatch } from 'react-redux';

import { log, logError } from '../../foundation/log';
import { maskUrl } from '../../foundation/redact';
import { useGoToUrl } from '../../hooks/useGoToUrl';
import { clipboard } from '../../platform/clipboard';
import { confirmInSnack } from '../../state/slices/globalSnacks';
import { findLinks } from './findLinks';
import { TextLink } from './TextLink';

interface HyperlinkProps extends TextProps {
  linkifyHandles?: boolean;
  /** How much of the first child is shown, when it isn't all. */
  shownLength?: number;
  onLinkPress?: (url: string) => void;
  onLinkLongPress?: (url: string) => void;
  linkStyle?: TextProps['style'];
}

/** A text whose links can be pressed. Elements inside it stay as they are. */
export function Hyperlink({
  children,
  linkifyHandles,
  shownLength,
  onLinkPress,
  onLinkLongPress,
  linkStyle,
  ...rest
}: HyperlinkProps) {
  // Only the first child is shortened, so a caller can put "..." or a toggle behind it as further
  // children. A lone string keeps this result between renders, while several children come as a
  // new array and are searched again.
  const pieces = useMemo(
    () =>
      Children.map(children, (child, index) =>
        typeof child === 'string'
          ? { stretches: findLinks(child, linkifyHandles, index === 0 ? shownLength : undefined) }
          : { element: child },
      ),
    [children, linkifyHandles, shownLength],
  );
  return (
    <Text {...rest}>
      {pieces?.map(({ stretches, element }, piece) => (
        <Fragment key={piece}>
          {element}
          {stretches?.map(({ text, url }, index) =>
            url ? (
              <TextLink
                key={index}
                style={linkStyle}
                onPress={onLinkPress && (() => onLinkPress(url))}
                onLongPress={onLinkLongPress && (() => onLinkLongPress(url))}
              >
                {text}
              </TextLink>
            ) : (
              text
            ),
          )}
        </Fragment>
      ))}
    </Text>
  );
}

interface Props extends Pick<HyperlinkProps, 'shownLength'>, TextProps {
  /** Handles lead to their person. */
  linkifyHandles?: boolean;
}

/** A text that people have written: its links open, and a long press copies them. */
export const LinkingText = memo(function LinkingText(props: Props) {
  const dispatch = useDispatch();
  const goToUrl = useGoToUrl();
  // The snack waits until the clipboard has taken the address; a failure is logged and shows none.
  const copy = (url: string) => {
    // The log gets the masked address, the clipboard the full one.
    log(`Long Press, setting to clipboard: ${maskUrl(url)}`);
    clipboard
      .setText(url)
      .then(() => dispatch(confirmInSnack('Link copied to clipboard')))
      .catch(logError);
  };
  // What stands before the spread can be overruled by a caller, such as selectable. The link
  // handlers and the link style stand behind it and can't be.
  return (
    <Hyperlink
      selectable
      {...props}
      onLinkPress={url => goToUrl(url)}
      onLinkLongPress={copy}
      linkStyle={styles.link}
    />
  );
});

const styles = StyleSheet.create({
  link: { textDecorationLine: 'underline' },
});
