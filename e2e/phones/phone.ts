// Runs the app as phones get it, in Node.js: all that is JavaScript is real, all that is native stands in.
import fs from 'node:fs';
import v8 from 'node:v8';
import vm from 'node:vm';
import { COUNT_MODULES } from '../countModules';
import { createAnimations } from './animations';
import { createTimers, createWorld } from './engine';
import { createFinger } from './finger';
import { createGestures } from './gestures';
import { createKeyboard } from './keyboard';
import { createLayout } from './layout';
import { createNativeModules } from './modules';
import { createAlerts } from './modules/alerts';
import { createCovers } from './modules/covers';
import {
  createDevice,
  createLanguages,
  FRAME,
  INSETS,
  networkState,
  SIZE,
  type Surroundings,
} from './modules/device';
import { ExpoVideo } from './modules/expo';
import { createFiles } from './modules/files';
import { createNetworking, createSockets } from './modules/network';
import { createPicker, type Picks } from './modules/picker';
import { createPush, type Notification } from './modules/push';
import { type Belongings, createSharing } from './modules/sharing';
import { createStorage, type Disk } from './modules/storage';
import { commandInput, inputOf, isTextInput, refreshInput } from './textInput';
import { createViews, DIALOG, type Props, type View, viewsHaveMoved } from './views';
import { createWorklets } from './worklets';

export type System = 'android' | 'ios';

/** A link or a notification that starts the app. */
export type Launch = { link?: string; notification?: Notification };

type Options = Launch & {
  system: System;
  /** The folder that the app was built into. */
  build: string;
  settings: Record<string, string>;
  disk: Disk;
  surroundings: Surroundings;
  belongings: Belongings;
  /** What its clock shows at the start. */
  time: number;
  /** Hears of time that has gone by without waiting for it. */
  onRest(milliseconds: number): void;
  /** The system's browser, as a sign-in sees it. */
  browse(url: string, back: string): Promise<{ type: string; url?: string }>;
  /** What the member picks from the photo library. */
  pick(): Picks;
};

// No app here lives long enough to win back the time that optimising its code takes.
v8.setFlagsFromString('--no-opt');
// What one app has compiled serves the next.
v8.setFlagsFromString('--no-flush-bytecode');

const scripts = new Map<string, vm.Script>();
const readApp = (build: string, system: System) => {
  const folder = `${build}/_expo/static/js/${system}`;
  const file = fs.readdirSync(folder).find((name) => name.endsWith('.js'));
  const place = `${folder}/${file}`;
  const script =
    scripts.get(place) ?? new vm.Script(fs.readFileSync(place, 'utf8'), { filename: `${system}.js` });
  scripts.set(place, script);
  return script;
};

/** How long each rest waits for answers of the service. */
const TURNS = 10;
const ARRIVAL_MS = 2;

/** Attributes that change the look of a view, and no frame. */
const LOOKS_ONLY = /^(transform|opacity|zIndex|elevation|shadow.*|.*[cC]olor|pointerEvents)$/;

export const startPhone = async (options: Options) => {
  const { system, build, settings, disk, surroundings, belongings, browse, pick } = options;
  let launch: Launch = options;
  const isIos = system === 'ios';
  const layout = await createLayout(SIZE);

  const crashes: unknown[] = [];
  const unknownCalls = new Set<string>();
  const written: { level: string; text: string }[] = [];
  const opened: string[] = [];
  const callable: Record<string, () => Props> = {};
  let isRunning = true;

  // An error in what the phone calls ends the app, not this process.
  let own = <T>(value: T) => value;
  const guard =
    <Args extends unknown[]>(work: (...args: Args) => unknown) =>
    (...args: Args) => {
      if (!isRunning) return undefined;
      try {
        return work(...(args.map(own) as Args));
      } catch (error) {
        crashes.push(error);
        return undefined;
      }
    };
  const timers = createTimers(guard, isIos, options.time);
  const soon = (work: () => void) => void timers.setTimeout(work, 1);
  const emit = guard((event: string, data: unknown) => callable.RCTDeviceEventEmitter?.().emit(event, data));
  const tell = (event: string, data: unknown) => {
    if (timers.isAsleep()) soon(() => emit(event, data));
    else emit(event, data);
  };
  /** For what the system does: it goes on while the app's own timers stand still. */
  const wait = (milliseconds: number) =>
    new Promise<void>((resolve) => setTimeout(() => isRunning && resolve(), milliseconds));
  const setInFront = (isInFront: boolean, otherwise = 'background') => {
    // Behind a cover of the system an iPhone goes on drawing.
    timers.beSeen(isInFront || otherwise === 'inactive');
    tell('appStateDidChange', { app_state: isInFront ? 'active' : otherwise });
  };
  const onUnknownCall = (name: string) => void unknownCalls.add(name);

  const command = (view: View, name: string, args: unknown[] = []) => {
    if (isTextInput(view)) {
      if (name === 'focus' || name === 'blur') keyboard[name](view);
      else commandInput(view, name, args);
    } else if (/^scrollTo/.test(name) && view.type.endsWith('ScrollView')) {
      const [x, y] = name === 'scrollTo' ? (args as number[]) : [0, Number.MAX_SAFE_INTEGER];
      const { family } = view;
      // From where it is by then: lists correct themselves several times in a row.
      soon(() => finger.scrollBy(family.latest, x - family.scroll.x, y - family.scroll.y));
    }
  };

  let isLayoutDue = false;
  let isMeasured = true;
  let lastChange = 0;
  /** Time that went by while the member rested, without waiting for it. */
  let rested = 0;
  const restTime = () => performance.now() + rested;
  /** Lets moments go by. Service and phone share a process: what is on its way between them needs some turns, hardly time. */
  const rest = async (milliseconds: number) => {
    rested += milliseconds;
    options.onRest(milliseconds);
    await timers.pass(milliseconds);
    for (let turn = 0; turn < TURNS; turn++) await new Promise((resolve) => setImmediate(resolve));
    await new Promise((resolve) => setTimeout(resolve, ARRIVAL_MS));
  };
  /** Laid out since the app has heard of it last. */
  let fresh: View[] = [];
  const measureAll = () => {
    if (isMeasured) return;
    isMeasured = true;
    for (const root of views.roots.values()) fresh.push(...layout.measure(root));
    viewsHaveMoved();
  };
  /** An iPhone says when a dialog has slid away, and the app keeps it until then. */
  const closing = new Set<number>();
  const tellClosed = (view: View) => {
    if (view.props.visible !== false) closing.delete(view.tag);
    else if (!closing.has(view.tag)) {
      closing.add(view.tag);
      soon(() => views.emit(view, 'topDismiss'));
    }
  };
  /** What the app hears of new frames. */
  const tellFrame = ({ family }: View) => {
    const { latest, frame, toldLayout } = family;
    const { type, props } = latest;
    // A list that has become shorter ends where its rows end.
    if (family.scroll.y > 0) finger.scrollBy(latest, 0, 0);
    family.toldLayout = frame.join();
    if (family.toldLayout === toldLayout) return;
    if (type === 'RNCSafeAreaProvider' && !toldLayout) {
      views.emit(latest, 'topInsetsChange', { insets: INSETS, frame: FRAME });
    }
    const [x, y, width, height] = frame;
    if (props.onLayout) views.emit(latest, 'topLayout', { layout: { x, y, width, height } });
    if (/ScrollView$/.test(type) && props.onContentSizeChange) {
      views.emit(latest, 'topContentSizeChange', { contentSize: { width, height } });
    }
  };
  const layOut = guard(() => {
    isLayoutDue = false;
    lastChange = restTime();
    measureAll();
    viewsHaveMoved();
    const untold = fresh;
    fresh = [];
    for (const view of untold) if (views.all.has(view.tag)) tellFrame(view);
  });
  const layOutSoon = () => {
    if (isLayoutDue) return;
    isLayoutDue = true;
    setImmediate(layOut);
  };

  /** Gives a view attributes that the app's next commit does not know. */
  const animate = (view: View, props: Props) => {
    Object.assign(view.family.animated, props);
    if (!Object.keys(props).every((name) => LOOKS_ONLY.test(name))) {
      layout.restyle(view.family.latest);
      isMeasured = false;
    }
    viewsHaveMoved();
    layOutSoon();
  };

  const views = createViews({
    own: (value) => own(value),
    onView: (view, last) => {
      layout.update(view, last);
      // At once: a letter that is typed before the layout is newer than the text of this commit.
      if (isTextInput(view)) refreshInput(view);
      if (isIos && view.type === DIALOG) tellClosed(view);
    },
    onRemove: (view) => {
      layout.remove(view);
      keyboard.leave(view);
    },
    onCommit: () => {
      isMeasured = false;
      layOutSoon();
    },
    onMeasure: measureAll,
    onCommand: command,
    onAnimate: animate,
    onEvent: (view, event, payload) => {
      worklets.hear(view, event, payload);
      animations.hear(view, event, payload);
    },
    onUnknownCall,
  });
  const keyboard = createKeyboard({ isIos, soon, emit: views.emit, tell });
  const gestures = createGestures({
    tellWorklets: (view, event, payload) => worklets.hear(view, event, payload),
    tellView: (view, event, payload) => views.emit(view, event, payload),
    tellApp: tell,
  });
  const animations = createAnimations({
    findView: (tag) => views.all.get(tag),
    soon,
    tell,
    animate,
  });
  const finger = createFinger({
    ...{ views, gestures, isIos, guard },
    layOut: () => layOut(),
    now: timers.now,
    rest: (milliseconds) => {
      // What a touch sets off may need some turns before anything moves.
      lastChange = restTime();
      return rest(milliseconds);
    },
  });

  const isOnline = () => surroundings.isOnline;
  const readFile = (uri: string) => {
    const file = disk.files.get(uri) ?? disk.files.get(`file://${uri}`);
    if (!file) throw new Error(`The phone has no file ${uri}`);
    return file;
  };
  const networking = createNetworking({ tell, isIos, isOnline, readFile });
  const sockets = createSockets({ tell, isOnline });
  const alerts = createAlerts(guard);
  const covers = createCovers({ isIos, disk, wait, setInFront });
  const languages = createLanguages(surroundings);
  const sharing = createSharing({ belongings, disk, covers, opened });
  const picker = createPicker({ isIos, disk, covers, pick });

  const known: Record<string, Props> = {
    ...createDevice(isIos, surroundings),
    ExpoLocalization: languages.module,
    NativePerformanceCxx: { now: timers.steady },
    NativeIdleCallbacksCxx: {
      requestIdleCallback: (work: (deadline: object) => void) =>
        timers.setTimeout(() => work({ didTimeout: false, timeRemaining: () => 50 }), 1),
      cancelIdleCallback: timers.clear,
    },
    ...createStorage(disk, isIos, soon),
    ...createFiles(disk, isOnline),
    ...createPush({ disk, isIos, covers, belongings, wait, getLaunch: () => launch.notification }),
    ...alerts.modules,
    ...sharing.modules,
    Networking: networking.module,
    WebSocketModule: sockets.module,
    RNGestureHandlerModule: gestures.module,
    [isIos ? 'NativeAnimatedTurboModule' : 'NativeAnimatedModule']: animations.module,
    NativeMicrotasksCxx: { queueMicrotask: (work: () => void) => queueMicrotask(guard(work)) },
    NativeDOMCxx: {
      linkRootNode: (tag: number, handle: unknown) => ({ tag, handle }),
      ...Object.fromEntries(
        ['measure', 'measureInWindow', 'measureLayout', 'getBoundingClientRect', 'setNativeProps'].map(
          (name) => [name, (...args: unknown[]) => views.manager[name](...args)],
        ),
      ),
      isConnected: () => true,
      getTagName: ({ type }: View) => `RN:${type}`,
    },
    ExceptionsManager: {
      reportException: (error: Props) => error.isFatal && crashes.push(error),
      reportFatalException: (message: string) => crashes.push(message),
    },
    [isIos ? 'LinkingManager' : 'IntentAndroid']: {
      getInitialURL: async () => launch.link ?? null,
      canOpenURL: async (url: string) => sharing.canOpen(url),
      openURL: async (url: string) => {
        const isOwn = url.startsWith('tallowmere:');
        if (!isOwn && !sharing.canOpen(url)) throw new Error(`Unable to open URL: ${url}`);
        opened.push(url);
        if (isOwn) soon(() => tell('url', { url }));
        return true;
      },
    },
    DeviceEventManager: { invokeDefaultBackPressHandler: () => opened.push('home') },
    ExpoWebBrowser: { openAuthSessionAsync: browse, dismissAuthSession: async () => {} },
    ExpoVideo,
    ExpoVideoThumbnails: { getThumbnail: async (uri: string) => ({ uri, width: 4, height: 3 }) },
    ExpoAsset: { downloadAsync: async (url: string) => url },
    ExponentImagePicker: picker.module,
  };
  const engine = createWorld({
    isIos,
    guard,
    timers,
    settings,
    callable,
    nativeModules: createNativeModules({ known, isIos, own: (value) => own(value), onUnknownCall }),
    uiManager: views.manager,
    log: (level, text) => void written.push({ level, text }),
  });
  own = engine.own;
  const worklets = createWorklets({
    app: engine.world,
    guard,
    now: timers.steady,
    nextFrame: timers.nextFrame,
    animate,
    command,
  });
  Object.assign(known, worklets.modules);

  vm.runInContext(COUNT_MODULES, engine.world);
  const app = readApp(build, system);
  let rootTag = 1;
  const openWindow = () =>
    callable
      .AppRegistry()
      .runApplication('Mobile', { rootTag, initialProps: {}, fabric: true, concurrentRoot: true });
  guard(() => {
    app.runInContext(engine.world);
    openWindow();
  })();

  const setSurroundings = (change: Partial<Surroundings>) => {
    Object.assign(surroundings, change);
    if (change.isOnline !== undefined) {
      if (!change.isOnline) {
        networking.cut();
        sockets.cut();
      }
      tell('netInfo.networkStatusDidChange', networkState(surroundings));
    }
    if (change.language !== undefined) guard(languages.tell)();
    if (change.isDark !== undefined)
      tell('appearanceChanged', { colorScheme: change.isDark ? 'dark' : 'light' });
    if (change.isInFront !== undefined) setInFront(change.isInFront);
  };

  return {
    system,
    isIos,
    views,
    finger,
    /** The alert of the system that stands over the app. */
    alert: alerts.shown,
    crashes,
    unknownCalls,
    written,
    /** Addresses that the app handed to the system; "home" when Android's back button left the app. */
    opened,
    tell,
    /** How many of the app's modules have run. */
    modulesRun: () => engine.world.modulesRun as number,
    countTimers: timers.count,
    pass: timers.pass,
    look: timers.look,
    sleep: timers.sleep,
    wake: timers.wake,
    /** For how many milliseconds nothing on the screen has moved, and no answer was to come that could move it. */
    stillness: () => {
      if (networking.isWaiting()) lastChange = restTime();
      return restTime() - lastChange;
    },
    rest,
    setSurroundings,
    /** What the member writes with the phone's keyboard. It replaces the text. */
    write: (view: View, text: string) => {
      command(view.family.latest, 'focus');
      const input = inputOf(view);
      input.events += 1;
      input.text = text;
      guard(views.emit)(view.family.latest, 'topChange', { text, eventCount: input.events });
    },
    /** Android closes the window and opens another one while the app runs on. */
    reopenWindow: guard((by: Launch = launch) => {
      launch = by;
      picker.forget();
      engine.world.RN$stopSurface(rootTag);
      rootTag += 10;
      openWindow();
    }),
    /** The page in Android's web view leads to another address. */
    leadOn: guard((page: View, url: string) => {
      const { messagingModuleName } = page.props;
      const event = { nativeEvent: { url }, messagingModuleName };
      callable.RNCWebViewMessagingModule().onShouldStartLoadWithRequest(event);
    }),
    hideKeyboard: keyboard.hide,
    keyboardTop: keyboard.top,
    /** Android's back button; the keyboard goes first. */
    pressBack: () => {
      const dialog = finger.dialog();
      if (keyboard.isOpen()) keyboard.hide();
      else if (dialog) guard(views.emit)(dialog, 'topRequestClose');
      else tell('hardwareBackPress', undefined);
    },
    end: () => {
      isRunning = false;
      layout.end();
      timers.end();
      networking.end();
      sockets.end();
    },
  };
};

export type Phone = Awaited<ReturnType<typeof startPhone>>;
