import { layOut, SCREEN, SYSTEM_BAR, textOf, type Frame, type Props, type Sides, type View } from './layout';

type Dispatch = (handle: unknown, event: string, details: object) => void;
type Measured = (...values: number[]) => void;

const PATIENCE_MS = 10_000;
const HELD_MS = 600;
const ARRIVES_MS = 100;
const NO_REACH = { left: 0, top: 0, right: 0, bottom: 0 };
const NOWHERE: Frame = { x: 0, y: 0, width: 0, height: 0, pageX: 0, pageY: 0, reach: NO_REACH };

/** How long an iPhone's modal takes to appear or to leave, and what is left of it without an animation. */
const MODAL_MOVES_MS = 300;
const MODAL_JUMPS_MS = 20;
const KEYBOARD_HEIGHT = 336;

/** A list's rows are wider. */
const DRAG = 60;

const pause = (ms: number) => new Promise(done => setTimeout(done, ms));
const nameOf = (view: View) => String(view.props.accessibilityLabel ?? textOf(view));

function changed(props: Props, changes: Props | null): Props {
  const all = Object.entries({ ...props, ...changes });
  return Object.fromEntries(all.filter(([, value]) => value !== null && value !== undefined));
}

/** Parts of a text have no place of their own. */
const isPartOfText = ({ name }: View) => name === 'RCTRawText' || name === 'RCTVirtualText';

const isGone = ({ name, props, identity }: View) =>
  props.display === 'none' ||
  (name === 'RNSScreen' && props.activityState === 0) ||
  (name === 'RCTModalHostView' && !identity.isShown);

const isSilent = ({ props }: View) =>
  props.importantForAccessibility === 'no-hide-descendants' || props.accessibilityElementsHidden === true;

const isDisabled = ({ props }: View) => !!(props.accessibilityState as Props | undefined)?.disabled;

function* every(views: View[]): Generator<View> {
  for (const view of views) {
    yield view;
    yield* every(view.children);
  }
}

/** What a person sees, or has read aloud. */
function* shown(views: View[]): Generator<View> {
  for (const view of views) {
    if (isGone(view) || isSilent(view) || isPartOfText(view)) continue;
    yield view;
    yield* shown(view.children);
  }
}

const heightOf = ({ props }: View) => Number(props.zIndex ?? 0);

/** The views that the app has put on the phone's screen, and the finger that touches them. */
export class Screen {
  private views: View[] = [];
  private frames = new Map<number, Frame>();
  private dispatch: Dispatch = () => {};
  private isLayoutDue = false;
  private inputs = 0;
  /** Errors that would have closed the app. */
  readonly crashes: string[] = [];
  /** What screen readers were asked to say. */
  readonly spoken: string[] = [];
  /** One for each video that is there. */
  readonly players = new Set<{ playing: boolean; pause: () => void }>();
  /** A question of the system that nobody answers lies over the app. */
  isCovered = false;
  /** The text field that has the keyboard. */
  writtenIn: number | null = null;

  /** Tells the app how high the keyboard is. */
  moveKeyboard = (_height: number) => {};

  constructor(private system: 'android' | 'ios') {}

  /** While an iPhone's modal moves, no finger is heard, and no other modal that would open or close. */
  private isModalMoving = false;

  private moveModal({ props, identity }: View) {
    const isAskedFor = !!props.visible;
    if (isAskedFor === !!identity.isAskedFor) return;
    identity.isAskedFor = isAskedFor;
    if (this.isModalMoving) return;
    identity.isShown = isAskedFor;
    this.isModalMoving = this.system === 'ios';
    const end = () => {
      this.isModalMoving = false;
      this.dispatch(identity.handle, isAskedFor ? 'topShow' : 'topDismiss', {});
    };
    setTimeout(end, props.animationType === 'none' ? MODAL_JUMPS_MS : MODAL_MOVES_MS);
  }

  private frameOf = ({ tag }: View) => this.frames.get(tag) ?? NOWHERE;

  private measure = (view: View, done: Measured) => {
    const { x, y, width, height, pageX, pageY } = this.frameOf(view);
    done(x, y, width, height, pageX, pageY);
  };
  private measureInWindow = (view: View, done: Measured) => {
    const { pageX, pageY, width, height } = this.frameOf(view);
    done(pageX, pageY, width, height);
  };
  private setNativeProps = (view: View, { style, ...props }: { style?: Props }) => {
    Object.assign(view.identity.animated, props, style);
    this.layOutSoon();
  };

  /** What React's renderer for phones asks of the native side. */
  readonly uiManager = {
    // Older libraries look for their view before they tell it something; here nobody listens.
    findShadowNodeByTag_DEPRECATED: () => null,
    createNode: (tag: number, name: string, _root: number, props: Props, handle: unknown): View => ({
      tag,
      name,
      props: changed({}, props),
      children: [],
      identity: { handle, animated: {} },
    }),
    cloneNodeWithNewProps: (view: View, props: Props): View => ({
      ...view,
      props: changed(view.props, props),
    }),
    cloneNodeWithNewChildren: (view: View): View => ({ ...view, children: [] }),
    cloneNodeWithNewChildrenAndProps: (view: View, props: Props): View => ({
      ...view,
      children: [],
      props: changed(view.props, props),
    }),
    createChildSet: (): View[] => [],
    appendChild: (parent: View, child: View) => void parent.children.push(child),
    appendChildToSet: (set: View[], child: View) => void set.push(child),
    completeRoot: (_root: number, views: View[]) => {
      this.views = views;
      this.layOutSoon();
    },
    registerEventHandler: (dispatch: Dispatch) => void (this.dispatch = dispatch),
    measure: this.measure,
    measureInWindow: this.measureInWindow,
    setNativeProps: this.setNativeProps,
    dispatchCommand: ({ tag, identity }: View, command: string, [, y]: number[]) => {
      if (command === 'focus') this.writtenIn = tag;
      if (command === 'blur' && tag === this.writtenIn) this.writtenIn = null;
      if (command !== 'scrollTo') return;
      identity.scrolledY = y;
      this.layOutSoon();
    },
    setIsJSResponder() {},
    sendAccessibilityEvent() {},
    configureNextLayoutAnimation() {},
    unstable_DefaultEventPriority: 32,
    unstable_DiscreteEventPriority: 2,
    unstable_ContinuousEventPriority: 8,
    unstable_IdleEventPriority: 268435456,
    unstable_getCurrentEventPriority: () => 32,
  };

  /** The same for what views know about themselves. */
  readonly dom = {
    linkRootNode: () => ({}),
    measure: this.measure,
    measureInWindow: this.measureInWindow,
    measureLayout: (view: View, outer: View, fail: () => void, done: Measured) => {
      if (!this.within(outer.tag).some(({ tag }) => tag === view.tag)) return fail();
      const [{ pageX, pageY, width, height }, around] = [this.frameOf(view), this.frameOf(outer)];
      return done(pageX - around.pageX, pageY - around.pageY, width, height);
    },
    setNativeProps: this.setNativeProps,
    getBoundingClientRect: (view: View) => {
      const { pageX, pageY, width, height } = this.frameOf(view);
      return [pageX, pageY, width, height];
    },
  };

  private layOutSoon() {
    if (this.isLayoutDue) return;
    this.isLayoutDue = true;
    setTimeout(() => {
      this.isLayoutDue = false;
      const before = this.frames;
      this.frames = layOut(this.views);
      for (const view of every(this.views)) {
        const { x, y, width, height } = this.frameOf(view);
        const old = before.get(view.tag);
        const isSame = old?.x === x && old.y === y && old.width === width && old.height === height;
        if (view.props.onLayout && !isSame) this.fire(view, 'topLayout', { layout: { x, y, width, height } });
        if (view.name === 'RCTModalHostView') this.moveModal(view);
      }
    }, 0);
  }

  fire(view: View, event: string, details: object) {
    this.dispatch(view.identity.handle, event, { target: view.tag, ...details });
  }

  private allNamed(wanted: string | RegExp): View[] {
    return [...shown(this.views)].filter(view => {
      const name = nameOf(view);
      return typeof wanted === 'string' ? name === wanted : wanted.test(name);
    });
  }

  /** Waits for something that reads so, or that screen readers call so; the last one of several. */
  async see(wanted: string | RegExp): Promise<View> {
    for (const end = Date.now() + PATIENCE_MS; ; await pause(20)) {
      if (this.crashes.length > 0) throw new Error(`The app crashed: ${this.crashes.join('\n')}`);
      const found = this.allNamed(wanted).at(-1);
      if (found) return found;
      if (Date.now() > end) {
        const texts = [...shown(this.views)].filter(({ name }) => name === 'RCTText').map(textOf);
        throw new Error(`${wanted} is not among: ${texts.join(' | ')}\nPHONE_LOG=1 shows what the app logs.`);
      }
    }
  }

  /** Waits until something that slides into sight has arrived. */
  async seeArrive(wanted: string | RegExp) {
    for (let before = 0; ; await pause(ARRIVES_MS)) {
      const { pageY } = this.frameOf(await this.see(wanted));
      if (pageY > 0 && pageY === before) return;
      before = pageY;
    }
  }

  private within(tag: number): View[] {
    const outer = [...every(this.views)].find(view => view.tag === tag);
    return [...every(outer?.children ?? [])];
  }

  /** Whether a view of that kind lies within another one. */
  holds = (tag: number, kind: string) => this.within(tag).some(({ name }) => name === kind);

  /** Texts that the system's own text size would change. */
  textsThatGrow(): string[] {
    const texts = [...shown(this.views)].filter(({ name }) => /Text/.test(name));
    return texts.filter(({ props }) => props.allowFontScaling !== false).map(textOf);
  }

  /** Pages that an iPhone shows as cards: lower than its screen, and closed by a finger that pulls their lists. */
  cards(): unknown[] {
    const pages = [...shown(this.views)].filter(({ name }) => name === 'RNSModalScreen');
    return pages
      .filter(({ props }) => props.stackPresentation === 'modal')
      .map(({ props }) => props.screenId);
  }

  /**
   * Lists and text fields in sight that no finger can scroll or write in: to these, Android hands a finger only as long
   * as it is on all views around them, too.
   */
  beyondFingers(): string[] {
    const find = (view: View, around: View[]): string[] => {
      if (isGone(view) || isSilent(view)) return [];
      const { pageX, pageY, width, height } = this.frameOf(view);
      const isOnFinger = (other: View) => {
        const { pageX: left, pageY: top, ...size } = this.frameOf(other);
        const x = pageX + width / 2 - left;
        const y = pageY + height / 2 - top;
        return x >= 0 && x < size.width && y >= 0 && y < size.height;
      };
      const isInSight = /ScrollView$|TextInput$/.test(view.name) && this.views.some(isOnFinger);
      const inner = view.children.flatMap(child => find(child, [...around, view]));
      return isInSight && !around.every(isOnFinger) ? [nameOf(view), ...inner] : inner;
    };
    return this.system === 'android' ? this.views.flatMap(view => find(view, [])) : [];
  }

  /** What a finger meets at a point: the last drawn view there that takes touches. */
  private viewAt(views: View[], x: number, y: number): View[] | undefined {
    for (const view of views.toSorted((a, b) => heightOf(a) - heightOf(b)).toReversed()) {
      // On Android only the views that React Native itself makes let touches through.
      const takesAll = this.system === 'android' && /^ViewManagerAdapter_|^RCTText$/.test(view.name);
      const pointerEvents = takesAll ? 'auto' : view.props.pointerEvents;
      if (isGone(view) || pointerEvents === 'none') continue;
      const { pageX, pageY, width, height, reach } = this.frameOf(view);
      const isWithin = ({ left, top, right, bottom }: Sides) =>
        x >= pageX + left && x < pageX + right && y >= pageY + top && y < pageY + bottom;
      const isInside = isWithin({ left: 0, top: 0, right: width, bottom: height });
      // What has been scrolled away lies behind the page's other parts. Android looks for nothing that has left its place.
      const mayHold = isInside || (!view.identity.scrolledY && (this.system === 'ios' || isWithin(reach)));
      const inner = mayHold && this.viewAt(view.children, x, y);
      if (inner) return [view, ...inner];
      if (isInside && pointerEvents !== 'box-none') return [view];
    }
    return undefined;
  }

  /** What a finger meets in the middle of a view. */
  private touch(view: View): View[] {
    if (this.isCovered || this.isModalMoving) return [];
    const { pageX, pageY, width, height } = this.frameOf(view);
    // Android's own buttons take the finger there.
    const isOnBar = pageY + height / 2 > SCREEN.height - SYSTEM_BAR.android;
    if (this.system === 'android' && isOnBar) return [];
    // A modal has a window of its own, over all others.
    const modal = [...shown(this.views)].findLast(({ name }) => name === 'RCTModalHostView');
    return this.viewAt(modal ? [modal] : this.views, pageX + width / 2, pageY + height / 2) ?? [];
  }

  private isInReach = (view: View) => {
    const touched = this.touch(view);
    return touched.some(({ tag }) => tag === view.tag) && !touched.some(isDisabled);
  };

  /** Whether a finger would meet it now. What slides away may come into reach on its way. */
  canPress = (wanted: string | RegExp) => this.allNamed(wanted).some(this.isInReach);

  /** Whether it has words, and none of them any width. */
  private isSquashed(view: View) {
    const texts = [...every([view])].filter(part => part.name === 'RCTText' && textOf(part).trim());
    return texts.length > 0 && texts.every(text => this.frameOf(text).width < 1);
  }

  /** Taps the middle of something that is in reach of a finger; the last one of several. */
  async press(wanted: string | RegExp) {
    const end = Date.now() + PATIENCE_MS;
    let view: View | undefined;
    while (!view) {
      const last = await this.see(wanted);
      const found = this.allNamed(wanted).findLast(this.isInReach);
      // What has just come may have its place before its words have theirs.
      if (found && !this.isSquashed(found)) view = found;
      else if (Date.now() < end) await pause(20);
      else if (found) throw new Error(`${wanted} has no room for its words`);
      else {
        const name = this.touch(last).map(nameOf).findLast(Boolean);
        throw new Error(`${wanted} is out of reach, a finger meets ${name ?? 'nothing'} there`);
      }
    }
    const around = this.touch(view).filter(
      ({ name, props }) => name === 'RCTView' && props.accessible === true,
    );
    if (this.system === 'ios' && around.length > 1)
      throw new Error(`VoiceOver reads ${nameOf(around[0])} as one thing, and finds no ${wanted} in it`);
    await this.slide(view, 0);
  }

  private async slide(view: View, way: number, forMs = 20) {
    const { pageX: left, pageY: top, width, height } = this.frameOf(view);
    const at = (pageX: number) => ({
      identifier: 1,
      target: view.tag,
      pageX,
      pageY: top + height / 2,
      timestamp: Date.now(),
    });
    const start = left + width / 2;
    this.fire(view, 'topTouchStart', { touches: [at(start)], changedTouches: [at(start)] });
    await pause(forMs);
    if (way)
      this.fire(view, 'topTouchMove', { touches: [at(start + way)], changedTouches: [at(start + way)] });
    this.fire(view, 'topTouchEnd', { touches: [], changedTouches: [at(start + way)] });
    await pause(20);
  }

  /** Puts a finger on something and drags it aside, where only the app itself can end the press that this begins with. */
  async drag(wanted: string | RegExp) {
    await this.slide(await this.see(wanted), -DRAG);
  }

  /** Holds a text, as one does to copy it. */
  async hold(wanted: string | RegExp) {
    await this.slide(await this.see(wanted), 0, HELD_MS);
  }

  /** Chooses an action that screen readers offer for something. */
  async choose(action: string, wanted: string) {
    await this.see(wanted);
    const view = this.allNamed(wanted).findLast(({ props }) => props.accessibilityActions);
    if (!view) throw new Error(`Screen readers offer nothing for ${wanted}`);
    this.fire(view, 'topAccessibilityAction', { actionName: action });
  }

  /** Leaves what is open by VoiceOver: the innermost view around something that knows a way out takes it. */
  async scrub(wanted: string) {
    const { tag } = await this.see(wanted);
    const around = [...shown(this.views)].filter(view =>
      this.within(view.tag).some(part => part.tag === tag),
    );
    const view = around.findLast(({ props }) => props.onAccessibilityEscape);
    if (!view) throw new Error(`VoiceOver finds no way out around ${wanted}`);
    this.fire(view, 'topAccessibilityEscape', {});
  }

  /** Waits until a field is clear of an iPhone's keyboard, and of what lies over it. Android's moves by itself. */
  private async seeAboveKeyboard(field: View) {
    if (this.system !== 'ios') return;
    const isClear = () => {
      const { pageY, height } = this.frameOf(field);
      // What one writes may end the page that it stands on.
      if (this.writtenIn !== field.tag || !height) return true;
      const isAbove = pageY + height <= SCREEN.height - KEYBOARD_HEIGHT;
      return isAbove && this.touch(field).some(({ tag }) => tag === field.tag);
    };
    for (const end = Date.now() + PATIENCE_MS; !isClear(); await pause(20))
      if (Date.now() > end) throw new Error(`Nobody sees what they write to ${nameOf(field)}`);
  }

  async type(field: string, text: string) {
    const view = await this.see(field);
    this.writtenIn = view.tag;
    this.fire(view, 'topFocus', {});
    if (this.system === 'ios') this.moveKeyboard(KEYBOARD_HEIGHT);
    await this.seeAboveKeyboard(view);
    this.fire(view, 'topChange', { text, eventCount: ++this.inputs });
    await pause(20);
    await this.seeAboveKeyboard(view);
    if (this.system === 'ios') this.moveKeyboard(0);
  }
}
