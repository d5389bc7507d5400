// The native modules by name. What is not known here answers nothing, and is written down.
import type { Props } from '../views';
import { ABSENT, HARMLESS } from './absent';
import { NativeObject } from './expo';

type Module = Record<string, unknown>;

/** What every module has. */
const COMMON = {
  getConstants: () => ({}),
  addListener: () => ({ remove: () => {} }),
  removeListeners: () => {},
  removeListener: () => {},
  removeAllListeners: () => {},
};

/** Libraries look whether these are there, on whatever they are given. */
const isQuestion = (key: string | symbol): key is symbol =>
  typeof key === 'symbol' || key === 'then' || key === 'toJSON' || key.startsWith('__') || key === '$$typeof';

const isHarmless = (name: string) =>
  HARMLESS.some((one) => one === name || (one.endsWith('.*') && name.startsWith(one.slice(0, -1))));

type Hooks = {
  known: Record<string, Module>;
  isIos: boolean;
  own<T>(value: T): T;
  onUnknownCall(name: string): void;
};

export const createNativeModules = ({ known, isIos, own, onUnknownCall }: Hooks) => {
  const missing = new Set([...ABSENT, ...(isIos ? ['IntentAndroid', 'SoundManager'] : ['LinkingManager'])]);

  const unknownMember = (name: string): unknown => {
    const call = () => {
      if (!isHarmless(name)) onUnknownCall(name);
      return own(Promise.resolve(null));
    };
    return call;
  };

  const create = (name: string) => {
    const members: Module = { ...COMMON, ...known[name] };
    for (const [key, value] of Object.entries(members)) {
      const isClass = typeof value === 'function' && value.prototype instanceof NativeObject;
      if (typeof value === 'function' && !isClass) members[key] = (...args: unknown[]) => own(value(...args));
    }
    return new Proxy(members, {
      get: (_, key) =>
        key in members || isQuestion(key) ? members[key as string] : unknownMember(`${name}.${key}`),
    });
  };

  const modules = new Map<string, Module | null>();
  return new Proxy({} as Props, {
    get: (_, name) => {
      if (typeof name !== 'string') return undefined;
      if (!modules.has(name)) modules.set(name, missing.has(name) ? null : create(name));
      return modules.get(name);
    },
    has: () => true,
  });
};
