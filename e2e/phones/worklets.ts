// The second engine of a phone, which runs animations and gestures in a world of its own and gets copies of functions
// and values. The libraries' own code does the work; this is what they expect beneath them.
import vm from 'node:vm';
import type { Props, View } from './views';

const APP = 1;
const UI = 2;

type World = { id: number; global: Props; make: Record<string, (...args: any[]) => any> };
type Unpack = (world: World) => any;
/** Stands for a value that can be copied into either world. */
type Packed = object;

const MAKERS = `({
  object: () => ({}),
  list: (items) => Array.from(items),
  error: (text) => new Error(text),
  set: (items) => new Set(items),
  map: (pairs) => new Map(pairs),
  pattern: (source, flags) => new RegExp(source, flags),
})`;

const nothing = () => {};
const WITHOUT_EFFECT = [
  ...[
    'setDynamicFeatureFlag',
    'unsubscribeFromKeyboardEvents',
    'unregisterSensor',
    'configureLayoutAnimationBatch',
  ],
  ...['setShouldAnimateExitingForTag', 'setViewStyle', 'markNodeAsRemovable', 'unmarkNodeAsRemovable'],
  ...['registerCSSKeyframes', 'unregisterCSSKeyframes', 'applyCSSAnimations', 'unregisterCSSAnimations'],
  ...['runCSSTransition', 'unregisterCSSTransition', 'registerPseudoStyles', 'unregisterPseudoStyles'],
];

type Hooks = {
  app: Props;
  guard: <Args extends unknown[]>(work: (...args: Args) => unknown) => (...args: Args) => unknown;
  /** The clock that movements go by. */
  now(): number;
  nextFrame(work: () => void): void;
  /** What animations ask of views. */
  animate(view: View, props: Props): void;
  command(view: View, name: string, args: unknown[]): void;
};

export const createWorklets = ({ app, guard, now, nextFrame, animate, command }: Hooks) => {
  const packed = new WeakMap<Packed, Unpack>();
  const synchronized = new WeakMap<object, { get(world: World): unknown; set(next: Packed): void }>();
  const unpackers: string[] = [];
  const handlers = new Map<number, { name: string; tag: number; work: Packed }>();
  let lastHandler = 0;

  const ui: Props = {
    performance: { now },
    __DEV__: false,
    _WORKLET: true,
    __RUNTIME_KIND: UI,
    __RUNTIME_NAME: 'UI',
  };
  ui.global = ui;
  ui.globalThis = ui;
  vm.createContext(ui);
  const createWorldOf = (id: number, global: Props): World => ({
    id,
    global,
    make: vm.runInContext(MAKERS, global),
  });
  const worlds: Record<number, World> = { [APP]: createWorldOf(APP, app), [UI]: createWorldOf(UI, ui) };

  const pack = (unpack: Unpack): Packed => {
    const ref = { __serializableRef: true };
    packed.set(ref, unpack);
    return ref;
  };
  const unpack = (ref: Packed | null | undefined, world: World) => {
    if (ref === undefined || ref === null) return undefined;
    const how = packed.get(ref);
    if (!how) throw new Error(`Not a packed value: ${String(ref)}`);
    return how(world);
  };
  /** The other world gets one copy for good, the own one a fresh copy each time. */
  const keep = (home: number | undefined, make: Unpack): Unpack => {
    const copies = new Map<number, unknown>();
    return (world) => {
      if (world.id === home) return make(world);
      if (!copies.has(world.id)) copies.set(world.id, make(world));
      return copies.get(world.id);
    };
  };
  const toObject = (props: Record<string, Packed>): Unpack => {
    const entries = Object.entries(props);
    return (world) => {
      const copy = world.make.object();
      for (const [key, ref] of entries) copy[key] = unpack(ref, world);
      return copy;
    };
  };
  const packScalar = (value: unknown) => pack(() => value);

  const soon = (world: World, work: () => void) =>
    setImmediate(
      guard(() => {
        work();
        if (world.id === UI) ui.__callMicrotasks?.();
      }),
    );

  /** What one of the two worlds calls. */
  const createProxy = (home: number) => {
    const packAs = (isKept: boolean, make: Unpack) => pack(isKept ? keep(home, make) : make);
    const packObject = (props: Record<string, Packed>, isKept: boolean) => packAs(isKept, toObject(props));
    const packWorklet = (props: Record<string, Packed>, isKept: boolean) =>
      packAs(isKept, (world) => world.global.__valueUnpacker(toObject(props)(world), 'Worklet'));
    const packInitializer = (props: Record<string, Packed>) =>
      pack(keep(undefined, (world) => world.global.__valueUnpacker(toObject(props)(world), 'Handle')));
    const packRemote = (fun: unknown, name: string) =>
      pack((world) => {
        if (world.id === home) return fun;
        const guardian = world.global.__remoteFunctionUnpacker(name);
        packed.set(guardian, (other) => (other.id === home ? fun : guardian));
        return guardian;
      });
    const createSynchronizable = (first: Packed) => {
      let held = first;
      const state = {
        get: (world: World) => unpack(held, world),
        set: (next: Packed) => {
          held = next;
        },
      };
      const wrap: Unpack = (world) => {
        const copy = world.make.object();
        copy.__serializableRef = true;
        synchronized.set(copy, state);
        packed.set(copy, wrap);
        return world.global.__synchronizableUnpacker(copy);
      };
      const ref = { __serializableRef: true };
      synchronized.set(ref, state);
      packed.set(ref, wrap);
      return ref;
    };
    const createShareable = (
      host: number,
      initial: Packed,
      isNow: boolean,
      asHost: Packed,
      asGuest: Packed,
    ) => {
      let held: { value: unknown } | undefined;
      const inHost = (world: World) => {
        held ??= {
          value: world.global.__shareableHostUnpacker(unpack(initial, world), unpack(asHost, world)),
        };
        return held.value;
      };
      const make: Unpack = (world) => {
        if (world.id === host) return inHost(world);
        const ref = world.make.object();
        ref.__serializableRef = true;
        packed.set(ref, make);
        return world.global.__shareableGuestUnpacker(host, ref, unpack(asGuest, world));
      };
      if (isNow) inHost(worlds[host]);
      return pack(make);
    };
    const runSync = (id: number, ref: Packed) => {
      const result = unpack(ref, worlds[id])();
      return result === undefined ? undefined : unpack(result, worlds[home]);
    };
    const read = (ref: object) => synchronized.get(ref)?.get(worlds[home]);
    return {
      loadUnpackers: (...all: string[]) => {
        for (let index = 0; index < all.length; index += 3) unpackers.push(`(${all[index]})();`);
      },
      createSerializableString: packScalar,
      createSerializableNumber: packScalar,
      createSerializableBoolean: packScalar,
      createSerializableBigInt: packScalar,
      createSerializableUndefined: () => packScalar(undefined),
      createSerializableNull: () => packScalar(null),
      createSerializableHostObject: packScalar,
      createSerializableArrayBuffer: packScalar,
      createSerializableObject: packObject,
      createSerializableTurboModuleLike: (props: Record<string, Packed>, proto: object) =>
        pack((world) => Object.setPrototypeOf(toObject(props)(world), proto)),
      createSerializableArray: (refs: Packed[], isKept: boolean) => {
        const all = [...refs];
        return packAs(isKept, (world) => world.make.list(all.map((ref) => unpack(ref, world))));
      },
      createSerializableMap: (keys: Packed[], values: Packed[]) =>
        pack((world) =>
          world.make.map(keys.map((key, index) => [unpack(key, world), unpack(values[index], world)])),
        ),
      createSerializableSet: (values: Packed[]) =>
        pack((world) => world.make.set(values.map((ref) => unpack(ref, world)))),
      createSerializableError: (name: string, message: string, stack?: string) =>
        pack((world) => Object.assign(world.make.error(message), { name, stack: stack ?? '' })),
      createSerializableRegExp: (source: string, flags: string) =>
        pack((world) => world.make.pattern(source, flags)),
      createSerializableInitializer: packInitializer,
      createSerializableNonWorkletFunction: packRemote,
      createSerializableWorklet: packWorklet,
      createCustomSerializable: (data: Packed, type: number) =>
        pack((world) => world.global.__customSerializableUnpacker(unpack(data, world), type)),
      registerCustomSerializable: (determine: Packed, packIt: Packed, unpackIt: Packed, type: number) => {
        ui.__customSerializationRegistry[type] = {
          determine: unpack(determine, worlds[UI]),
          pack: unpack(packIt, worlds[UI]),
          unpack: unpack(unpackIt, worlds[UI]),
        };
      },
      createSerializableLEGACY: (value: any) => {
        if (value?.__workletHash !== undefined) return packWorklet(value, false);
        if (value?.__init !== undefined) return packInitializer(value);
        if (typeof value === 'function') throw new Error('A function of this engine cannot be copied.');
        return value && typeof value === 'object' ? packObject(value, false) : packScalar(value);
      },
      createShareable,
      createSynchronizable,
      synchronizableGetDirty: read,
      synchronizableGetBlocking: read,
      synchronizableSetBlocking: (it: object, ref: Packed) => synchronized.get(it)?.set(ref),
      synchronizableLock: nothing,
      synchronizableUnlock: nothing,
      scheduleOnRN: (fun: Packed, args?: Packed) => {
        if (!packed.has(fun)) throw new Error('A function of this engine cannot run in the other.');
        soon(worlds[APP], () => unpack(fun, worlds[APP])(...(unpack(args, worlds[APP]) ?? [])));
      },
      scheduleOnUI: (ref: Packed) =>
        soon(worlds[UI], () => {
          for (const work of unpack(ref, worlds[UI])) work();
        }),
      runOnUISync: (ref: Packed) => runSync(UI, ref),
      runOnRuntimeSyncWithId: runSync,
      scheduleOnRuntimeWithId: (id: number, ref: Packed) => soon(worlds[id], () => unpack(ref, worlds[id])()),
      handlePromise: (settle: Packed, value: Packed) =>
        soon(worlds[APP], () => unpack(settle, worlds[APP])(unpack(value, worlds[APP]))),
      reportFatalErrorOnJS: (message: string, stack: string, name: string) =>
        guard(() => {
          throw Object.assign(new Error(message), { stack, name });
        })(),
      getStaticFeatureFlag: () => false,
      setDynamicFeatureFlag: nothing,
      getUIRuntimeHolder: () => ({}),
      getUISchedulerHolder: () => ({}),
    };
  };

  const uiProxy = createProxy(UI);
  Object.assign(ui, {
    __workletsModuleProxy: uiProxy,
    __nativeRequestAnimationFrame: (work: (now: number) => void) =>
      nextFrame(() => {
        work(now());
        ui.__callMicrotasks?.();
      }),
    _log: nothing,
    _toString: String,
    _createSerializableHostObject: packScalar,
    _createSerializableString: packScalar,
    _createSerializableNumber: packScalar,
    _createSerializableBoolean: packScalar,
    _createSerializableBigInt: packScalar,
    _createSerializableUndefined: () => packScalar(undefined),
    _createSerializableNull: () => packScalar(null),
    _createSerializableArray: (refs: Packed[]) => uiProxy.createSerializableArray(refs, false),
    _createSerializableObject: uiProxy.createSerializableObject,
    _createSerializableWorklet: (props: Record<string, Packed>) =>
      uiProxy.createSerializableWorklet(props, false),
    _createSerializableInitializer: uiProxy.createSerializableInitializer,
    _createSerializableSynchronizable: (it: object) => it,
    _updateProps: (changes: { shadowNodeWrapper: View; updates: Props }[]) => {
      for (const { shadowNodeWrapper, updates } of changes) animate(shadowNodeWrapper, updates);
    },
    _dispatchCommand: command,
    _measure: (view: View) => {
      const [pageX, pageY, width, height] = view.family.place;
      return { x: view.family.frame[0], y: view.family.frame[1], width, height, pageX, pageY };
    },
    _getAnimationTimestamp: now,
    _maybeFlushUIUpdatesQueue: nothing,
    _setGestureState: nothing,
    _obtainProp: () => '',
    _notifyAboutProgress: nothing,
    _notifyAboutEnd: nothing,
  });

  return {
    modules: {
      WorkletsModule: {
        installTurboModule: () => {
          const marks = { _WORKLET: false, __RUNTIME_KIND: APP, __RUNTIME_NAME: 'ReactNative' };
          Object.assign(app, marks, { __workletsModuleProxy: createProxy(APP) });
          return true;
        },
        start: () => {
          for (const code of unpackers) vm.runInContext(code, ui);
          return true;
        },
        toggleSlowAnimationsOnUIRuntime: () => false,
      },
      ReanimatedModule: {
        installTurboModule: () => {
          app._REANIMATED_IS_REDUCED_MOTION = false;
          app.__reanimatedModuleProxy = {
            ...Object.fromEntries(WITHOUT_EFFECT.map((name) => [name, nothing])),
            registerEventHandler: (work: Packed, name: string, tag: number) => {
              handlers.set(++lastHandler, { name, tag, work });
              return lastHandler;
            },
            unregisterEventHandler: (id: number) => void handlers.delete(id),
            getStaticFeatureFlag: () => false,
            getSettledUpdates: () => [],
            subscribeForKeyboardEvents: () => 1,
            registerSensor: () => -1,
            getViewProp: async () => '',
          };
          return true;
        },
      },
    },
    /** Events of views reach this engine first. */
    hear: ({ tag }: View, event: string, payload: Props) => {
      const name = event.replace(/^top/, 'on');
      for (const handler of [...handlers.values()]) {
        if (handler.name !== name || (handler.tag !== -1 && handler.tag !== tag)) continue;
        const copy = Object.assign(worlds[UI].make.object(), payload, { eventName: name });
        guard(() => unpack(handler.work, worlds[UI])(now(), copy))();
        ui.__callMicrotasks?.();
      }
    },
  };
};
