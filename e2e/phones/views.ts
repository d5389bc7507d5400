// The native half of the toolkit's renderer: keeps the tree of views that the app commits, and brings it events.

export type Props = Record<string, any>;

export type Box = readonly [x: number, y: number, width: number, height: number];
export type InputState = { text: string; events: number; content: string };

/** A dialog has a window of its own, wherever it stands among the views. */
export const DIALOG = 'RCTModalHostView';
const NOWHERE: Box = [0, 0, 0, 0];

/** Counts what may have moved views on any screen. */
let moves = 0;
/** To be called after each commit, layout and animation, and when a list was scrolled. */
export const viewsHaveMoved = () => {
  moves += 1;
};

const shift = (transform: unknown): readonly [number, number] => {
  let [x, y] = [0, 0];
  for (const part of Array.isArray(transform) ? (transform as Props[]) : []) {
    x += Number(part?.translateX ?? part?.translate?.[0] ?? 0) || 0;
    y += Number(part?.translateY ?? part?.translate?.[1] ?? 0) || 0;
  }
  return [x, y];
};

/** What stays the same while a view is drawn anew. Events and commands go to it. */
export class Family {
  latest!: View;
  parent?: Family;
  /** Values that animations have set; the renderer does not know them. */
  animated: Props = {};
  /** Left, top, width and height inside the parent. */
  frame: Box = NOWHERE;
  /** How far a scroll view has been moved. */
  scroll = { x: 0, y: 0 };
  input?: InputState;
  toldLayout?: string;
  private lastPlace = NOWHERE;
  private placedAt = -1;

  constructor(
    readonly tag: number,
    readonly handle: unknown,
  ) {}

  /** Left, top, width and height on the screen, wherever the view was moved and scrolled to. */
  get place(): Box {
    if (this.placedAt === moves) return this.lastPlace;
    const [left, top, width, height] = this.frame;
    const [x, y] = this.parent?.place ?? NOWHERE;
    const scroll = this.parent?.scroll ?? { x: 0, y: 0 };
    const [right, down] = shift(looks(this.latest).transform);
    this.placedAt = moves;
    this.lastPlace =
      this.latest.type === DIALOG
        ? [0, 0, width, height]
        : [x + left + right - scroll.x, y + top + down - scroll.y, width, height];
    return this.lastPlace;
  }
}

/** A view as it was committed once: the next commit holds a new one of the same family. */
export type View = {
  readonly REANIMATED_MAGIC_KEY: true;
  readonly tag: number;
  readonly type: string;
  readonly props: Props;
  children: View[];
  readonly family: Family;
};

const PRIORITY = { default: 0, discrete: 1, continuous: 2, idle: 3 };
const CONTINUOUS = /Scroll|Move|Layout/;
type Hooks = {
  /** A view is new or has changed; what it holds has been told before. */
  onView(view: View, last: View | undefined): void;
  onRemove(view: View): void;
  onCommit(): void;
  /** Every size and place is to be that of the latest commit. */
  onMeasure(): void;
  onCommand(view: View, name: string, args: unknown[]): void;
  onAnimate(view: View, props: Props): void;
  /** Other engines hear events first. */
  onEvent(view: View, event: string, payload: Props): void;
  /** Makes a value one of the app's own world. */
  own<T>(value: T): T;
  onUnknownCall(name: string): void;
};

export const createViews = ({
  onView,
  onRemove,
  onCommit,
  onMeasure,
  onCommand,
  onAnimate,
  onEvent,
  own,
  onUnknownCall,
}: Hooks) => {
  /** What holds the views of each surface. */
  const roots = new Map<number, View>();
  /** Every view by its tag. Those that came later follow. */
  const all = new Map<number, View>();
  let priority = PRIORITY.default;
  let deliver: (handle: unknown, event: string, payload: Props) => void = () => {};

  const clone = (view: View, props: Props | undefined, children: View[]): View => ({
    ...view,
    props: props ? { ...view.props, ...props } : view.props,
    children,
  });
  const create = (tag: number, type: string, props: Props, handle: unknown, children: View[] = []): View => {
    const family = new Family(tag, handle);
    family.latest = { REANIMATED_MAGIC_KEY: true, tag, type, props, children, family };
    return family.latest;
  };
  const disconnect = (view: View) => {
    all.delete(view.tag);
    onRemove(view);
    for (const child of view.children) disconnect(child);
  };
  const connect = (view: View, parent?: Family) => {
    const last = all.get(view.tag);
    if (last === view) return; // with all that it holds
    view.family.parent = parent;
    view.family.latest = view;
    all.set(view.tag, view);
    for (const child of view.children) connect(child, view.family);
    onView(view, last);
    const kept = new Set(view.children.map(({ tag }) => tag));
    for (const child of last?.children ?? []) if (!kept.has(child.tag)) disconnect(child);
  };
  const box = (view: View) => {
    onMeasure();
    return view.family.place;
  };
  const originOf = ({ frame: [x, y], parent }: Family): [number, number] => {
    const [left, top] = parent ? originOf(parent) : [0, 0];
    return [left + x, top + y];
  };

  const manager: Props = {
    createNode: (tag: number, type: string, _root: number, props: Props | null, handle: unknown) =>
      create(tag, type, props ?? {}, handle),
    cloneNodeWithNewChildren: (view: View) => clone(view, undefined, []),
    cloneNodeWithNewProps: (view: View, props: Props) => clone(view, props, view.children),
    cloneNodeWithNewChildrenAndProps: (view: View, props: Props) => clone(view, props, []),
    createChildSet: () => [],
    appendChild: (parent: View, child: View) => {
      parent.children.push(child);
      return parent;
    },
    appendChildToSet: (set: View[], child: View) => void set.push(child),
    completeRoot: (root: number, children: View[]) => {
      const last = roots.get(root) ?? create(root, 'RootView', { width: '100%', height: '100%' }, undefined);
      roots.set(root, clone(last, undefined, children));
      connect(roots.get(root)!);
      onCommit();
    },
    registerEventHandler: (handler: typeof deliver) => {
      deliver = handler;
    },
    setIsJSResponder: () => {},
    dispatchCommand: (view: View, name: string, args: unknown[]) => onCommand(view.family.latest, name, args),
    setNativeProps: (view: View, props: Props) => onAnimate(view.family.latest, props),
    sendAccessibilityEvent: () => {},
    configureNextLayoutAnimation: (_config: unknown, onEnd?: () => void) => onEnd?.(),
    measure: (view: View, answer: (...box: number[]) => void) => {
      const [x, y, width, height] = box(view);
      answer(view.family.frame[0], view.family.frame[1], width, height, x, y);
    },
    measureInWindow: (view: View, answer: (...box: number[]) => void) => answer(...box(view)),
    // As it is laid out, wherever it was scrolled or moved to.
    measureLayout: (view: View, relative: View, _fail: unknown, answer: (...box: number[]) => void) => {
      onMeasure();
      const [, , width, height] = view.family.frame;
      const [x, y] = originOf(view.family);
      const [left, top] = originOf(relative.family);
      answer(x - left, y - top, width, height);
    },
    getBoundingClientRect: (view: View) => box(view),
    findShadowNodeByTag_DEPRECATED: (tag: number) => all.get(tag),
    compareDocumentPosition: () => 0,
    unstable_DefaultEventPriority: PRIORITY.default,
    unstable_DiscreteEventPriority: PRIORITY.discrete,
    unstable_ContinuousEventPriority: PRIORITY.continuous,
    unstable_IdleEventPriority: PRIORITY.idle,
    unstable_getCurrentEventPriority: () => priority,
  };

  return {
    roots,
    all,
    manager: new Proxy(manager, {
      get: (known, name: string) => {
        if (!(name in known) && typeof name === 'string') onUnknownCall(`UIManager.${name}`);
        return known[name];
      },
    }),
    emit: (view: View, event: string, payload: Props = {}) => {
      priority = CONTINUOUS.test(event) ? PRIORITY.continuous : PRIORITY.discrete;
      try {
        onEvent(view, event, payload);
        deliver(
          view.family.handle,
          event,
          own({ target: view.tag, timeStamp: performance.now(), ...payload }),
        );
      } finally {
        priority = PRIORITY.default;
      }
    },
  };
};

export type Views = ReturnType<typeof createViews>;

/** What a view looks like now: its own attributes, and what animations made of them. */
export const looks = ({ props, family: { animated } }: View): Props => {
  for (const _name in animated) return { ...props, ...animated };
  return props;
};

const SCREEN = 'RNSScreen';
const isSeeThrough = ({ props }: View) =>
  /transparent|containedTransparent|formSheet/i.test(props.stackPresentation ?? '');

/** The children that a member can see: a screen hides those beneath it. */
export const shownChildren = (view: View) => {
  const children = view.children.filter((child) => looks(child).display !== 'none');
  if (view.type === 'RNSScreenStack') {
    const screens = children.filter(({ type }) => type === SCREEN);
    const lowest = screens.findLastIndex((screen) => !isSeeThrough(screen));
    return screens.slice(Math.max(0, lowest));
  }
  return children.filter(({ type, props }) => type !== SCREEN || props.activityState !== 0);
};

/** Signs of the icon font mean nothing to a reader. */
const ICONS = /[\uE000-\uF8FF]/g;

export const textOf = (view: View): string =>
  view.type === 'RCTRawText'
    ? (view.props.text ?? '').replace(ICONS, '')
    : view.children.map(textOf).join('');
