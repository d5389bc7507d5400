// The world that an app's code finds on a phone: what its engine brings, and lacks.
import { randomUUID } from 'node:crypto';
import vm from 'node:vm';
import { expoObjects } from './modules/expo';
import type { Props } from './views';

/** What the phones' engine lacks, and Node.js has. */
const REMOVE_WHAT_IS_LACKING = `
  for (const name of Object.getOwnPropertyNames(Intl)) {
    if (!['Collator', 'DateTimeFormat', 'NumberFormat', 'getCanonicalLocales'].includes(name)) delete Intl[name];
  }
  for (const name of ['formatRange', 'formatRangeToParts']) {
    delete Intl.DateTimeFormat.prototype[name];
    delete Intl.NumberFormat.prototype[name];
  }
  for (const name of ['Iterator', 'FinalizationRegistry', 'SharedArrayBuffer', 'Atomics', 'WebAssembly']) {
    delete globalThis[name];
  }
  const iterators = Object.getPrototypeOf(Object.getPrototypeOf([].values()));
  for (const name of Object.getOwnPropertyNames(iterators)) delete iterators[name];
  for (const name of ['toSorted', 'toReversed', 'toSpliced', 'with']) delete Array.prototype[name];
  delete Array.fromAsync;
  delete Object.groupBy;
  delete Map.groupBy;`;
const REMOVE_WHAT_IPHONES_LACK = 'delete Intl.DateTimeFormat.prototype.formatToParts;';

/** Plain objects, lists and promises as the app's own world makes them: libraries compare their prototypes. */
const OWN = `(function own(value) {
  if (Array.isArray(value)) return Array.from(value, own);
  if (!value || typeof value !== 'object' || 'REANIMATED_MAGIC_KEY' in value) return value; // the last: views
  if (typeof value.then === 'function') {
    return new Promise((resolve, reject) => value.then((it) => resolve(own(it)), reject));
  }
  const proto = Object.getPrototypeOf(value);
  const isForeign = proto && proto !== Object.prototype && Object.getPrototypeOf(proto) === null;
  return isForeign ? Object.fromEntries(Object.entries(value).map(([key, it]) => [key, own(it)])) : value;
})`;

const PRIORITIES = {
  unstable_ImmediatePriority: 1,
  unstable_UserBlockingPriority: 2,
  unstable_NormalPriority: 3,
  unstable_LowPriority: 4,
  unstable_IdlePriority: 5,
};

const FRAME_MS = 16;

type Guard = <Args extends unknown[]>(work: (...args: Args) => unknown) => (...args: Args) => unknown;

/** Before it, nobody has seen what came, and "Send now" takes no finger. */
const LOOK_MS = 1_000;

type Timer = { due: number; every?: number; work: () => void; handle?: NodeJS.Timeout };

/**
 * Timers with numbers for names, which end with the phone, and a clock that can be moved. Whoever sleeps does nothing;
 * Android then also stops the clock that timers and `performance.now()` go by, and runs none for an app that nobody sees.
 */
export const createTimers = (guard: Guard, isIos: boolean, time: number) => {
  const running = new Map<number, Timer>();
  const heldBy = new Set<'sleep' | 'background'>();
  /** Work for the next frame of an app that nobody sees: none is drawn until somebody does. */
  let frames: (() => void)[] | undefined;
  let last = 0;
  let ahead = time - Date.now();
  let slept = 0;
  let looked = 0;
  const now = () => Date.now() + ahead;
  const clear = (id: number) => {
    clearTimeout(running.get(id)?.handle);
    running.delete(id);
  };
  const run = (id: number, timer: Timer) => {
    clearTimeout(timer.handle);
    if (timer.every === undefined) running.delete(id);
    else plan(id, { ...timer, due: now() + timer.every });
    timer.work();
  };
  const plan = (id: number, timer: Timer) => {
    const isHeld = heldBy.size > 0;
    const handle = isHeld ? undefined : setTimeout(() => run(id, running.get(id)!), timer.due - now());
    running.set(id, { ...timer, handle });
  };
  const inOrder = () => [...running].sort(([, a], [, b]) => a.due - b.due);
  const planAnew = () => {
    for (const [id, timer] of inOrder()) {
      clearTimeout(timer.handle);
      plan(id, timer);
    }
  };
  /** What falls due first. */
  const findNext = () => {
    let next: [number, Timer] | undefined;
    for (const one of running) if (!next || one[1].due < next[1].due) next = one;
    return next;
  };
  const start =
    (isOnce: boolean) =>
    (work: (...args: unknown[]) => unknown, delay = 0, ...args: unknown[]) => {
      const id = ++last;
      plan(id, {
        due: now() + delay,
        every: isOnce ? undefined : Math.max(1, delay),
        work: () => guard(work)(...args),
      });
      return id;
    };
  const setTimer = start(true);
  const nextFrame = (work: () => void) => {
    if (frames) frames.push(work);
    else setTimer(work, FRAME_MS);
  };
  return {
    now,
    nextFrame,
    steady: () => now() - slept + looked,
    /** Time that a member takes to see what is there, of which no timer hears: a journey need not wait for it. */
    look: () => {
      looked += LOOK_MS;
    },
    setTimeout: setTimer,
    setInterval: start(false),
    clear,
    count: () => running.size,
    end: () => {
      for (const id of running.keys()) clear(id);
    },
    /** Lets time go by at once: what falls due on the way happens in its order. */
    pass: async (milliseconds: number) => {
      // Beside the time that this takes, which goes by for the service as well.
      for (let rest = milliseconds; rest > 0; ) {
        const next = heldBy.size > 0 ? undefined : findNext();
        const step = next ? Math.min(rest, Math.max(0, next[1].due - now())) : rest;
        ahead += step;
        rest -= step;
        if (next && next[1].due <= now()) run(...next);
        // Answers and drawing have their turn in between.
        await new Promise((resolve) => setImmediate(resolve));
      }
      planAnew();
    },
    isAsleep: () => heldBy.has('sleep'),
    sleep: (milliseconds: number) => {
      heldBy.add('sleep');
      planAnew();
      ahead += milliseconds;
      if (isIos) return;
      slept += milliseconds;
      for (const [id, timer] of running) running.set(id, { ...timer, due: timer.due + milliseconds });
    },
    /** What fell due meanwhile happens at once. */
    wake: () => {
      heldBy.delete('sleep');
      planAnew();
    },
    beSeen: (isInFront: boolean) => {
      const waiting = frames ?? [];
      frames = isInFront ? undefined : (frames ?? []);
      if (isInFront) waiting.forEach(nextFrame);
      if (isIos) return;
      heldBy[isInFront ? 'delete' : 'add']('background');
      planAnew();
    },
  };
};

/** The date of the phone's own clock. */
const OWN_DATE = `(now) => {
  globalThis.Date = new Proxy(Date, {
    construct: (Real, args) => args.length > 0 ? new Real(...args) : new Real(now()),
    get: (Real, name) => name === 'now' ? now : Real[name],
  });
}`;

const createScheduler = (guard: Guard) => ({
  unstable_scheduleCallback: (_priority: number, work: (isLate: boolean) => unknown) => {
    const task: { work: typeof work | null } = { work };
    const run = guard(() => {
      const rest = task.work?.(false);
      if (typeof rest !== 'function') return;
      task.work = rest as typeof work;
      setImmediate(run);
    });
    setImmediate(run);
    return task;
  },
  unstable_cancelCallback: (task: { work: unknown }) => {
    task.work = null;
  },
  unstable_shouldYield: () => false,
  unstable_requestPaint: () => {},
  unstable_now: () => performance.now(),
  unstable_getCurrentPriorityLevel: () => PRIORITIES.unstable_NormalPriority,
  ...PRIORITIES,
});

type Parts = {
  isIos: boolean;
  guard: Guard;
  timers: ReturnType<typeof createTimers>;
  nativeModules: object;
  uiManager: object;
  settings: Record<string, string>;
  log(level: string, text: string): void;
  /** What the toolkit offers to its native side, by name. */
  callable: Record<string, () => Props>;
};

/** Answers the world, and a function that makes values its own. */
export const createWorld = ({
  isIos,
  guard,
  timers,
  nativeModules,
  uiManager,
  settings,
  log,
  callable,
}: Parts) => {
  const world: Props = {
    tallowmereSettings: settings,
    // The toolkit builds its console upon this.
    nativeLoggingHook: (text: string, level: number) => log(['trace', 'log', 'warn', 'error'][level], text),
    setTimeout: timers.setTimeout,
    clearTimeout: timers.clear,
    setInterval: timers.setInterval,
    clearInterval: timers.clear,
    requestAnimationFrame: (work: (now: number) => void) =>
      timers.setTimeout(() => work(timers.steady()), FRAME_MS),
    cancelAnimationFrame: timers.clear,
    performance,
    ...{ TextEncoder, atob, btoa },
    RN$Bridgeless: true,
    RN$registerCallableModule: (name: string, get: () => Props) => {
      callable[name] = get;
    },
    __nativeComponentRegistry__hasComponent: () => true,
    RN$LegacyInterop_UIManager_getConstants: () => ({ RNSScreen: {} }),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({}),
    RN$LegacyInterop_UIManager_getDefaultEventTypes: () => ({}),
    nativeModuleProxy: nativeModules,
    nativeFabricUIManager: uiManager,
    nativeRuntimeScheduler: createScheduler(guard),
    expo: {
      ...expoObjects,
      modules: nativeModules,
      uuidv4: randomUUID,
      getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
    },
  };
  for (const name of ['globalThis', 'global', 'window', 'self']) world[name] = world;
  vm.createContext(world);
  vm.runInContext(REMOVE_WHAT_IS_LACKING, world);
  if (isIos) vm.runInContext(REMOVE_WHAT_IPHONES_LACK, world);
  vm.runInContext(OWN_DATE, world)(timers.now);
  return { world, own: vm.runInContext(OWN, world) as <T>(value: T) => T };
};
