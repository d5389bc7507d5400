import type { EventFault } from '../../service/events';
import { Chance } from '../../service/world/chance';

/** What befalls a decision on its way to the service. */
export type Fate =
  'arrives' | 'isRefused' | 'isForbidden' | 'isMissing' | 'isLost' | 'isCut' | 'isLate' | 'isTooLate';

export type DecisionName = 'approve' | 'reject' | 'recall' | 'sendNow' | 'delete';

/** What colleagues do with a post. The service itself tells of it. */
export type Change =
  'text' | 'time' | 'channel' | 'label' | 'approve' | 'reject' | 'recall' | 'delete' | 'askAgain';

/** What happens while the finger lies on a button, or between two touches that belong together. */
export type Between = 'nothing' | 'text' | 'time' | 'notification';

/** `post` is its place among the posts of the run. */
export type Step =
  | { do: 'open'; post: number }
  | { do: 'wait'; milliseconds: number }
  | { do: 'change'; change: Change; post: number | 'open' }
  | {
      do: 'decide';
      name: DecisionName;
      fate: Fate;
      post: number;
      between: Between;
      /** Nor does the service tell what it holds. */
      isBlind: boolean;
      /** The member goes on to another post at once. */
      isLeft: boolean;
    }
  /** The next look at the open post is turned down, although it is there. */
  | { do: 'refuseLook'; status: 403 | 404 }
  | { do: 'disturbEvents'; fate: EventFault['fate'] }
  | { do: 'cover' | 'goBack' | 'cutConnection' | 'restart' };

export const POST_COUNT = 20;
const STEP_COUNT = 40;

const NAMES: DecisionName[] = [
  'approve',
  'approve',
  'approve',
  'reject',
  'reject',
  'recall',
  'sendNow',
  'delete',
];
const FATES: Fate[] = ['isRefused', 'isForbidden', 'isMissing', 'isLost', 'isCut', 'isLate', 'isTooLate'];
const EVENT_FATES = ['lost', 'doubled', 'held', 'overtaken'] as const;
const CHANGES: Change[] = [
  ...(['text', 'text', 'time', 'channel', 'label'] as const),
  ...(['approve', 'reject', 'recall', 'delete', 'askAgain', 'askAgain'] as const),
];
const BETWEEN: Between[] = ['nothing', 'nothing', 'nothing', 'text', 'time', 'notification'];
const PAUSES = [100, 700, 3_000, 20_000];

const drawStep = (chance: Chance): Step => {
  const post = chance.below(POST_COUNT);
  const lot = chance.below(22);
  if (lot < 2) return { do: 'open', post };
  if (lot < 5) return { do: 'wait', milliseconds: chance.pick(PAUSES) };
  if (lot < 6) return { do: chance.pick(['cover', 'goBack', 'cutConnection', 'restart'] as const) };
  if (lot < 11) return { do: 'change', change: chance.pick(CHANGES), post: chance.is(0.7) ? 'open' : post };
  if (lot < 12) return { do: 'refuseLook', status: chance.pick([403, 404] as const) };
  if (lot < 13) return { do: 'disturbEvents', fate: chance.pick(EVENT_FATES) };
  return {
    do: 'decide',
    name: chance.pick(NAMES),
    fate: chance.is(0.5) ? 'arrives' : chance.pick(FATES),
    post,
    between: chance.pick(BETWEEN),
    isBlind: chance.is(0.2),
    isLeft: chance.is(0.2),
  };
};

const APPROVE = { do: 'decide', name: 'approve', post: 0, between: 'nothing', isLeft: false } as const;
/** Nobody tells that the first has counted, and an administrator may approve for others. */
const TWICE: Step[] = [
  { do: 'open', post: 0 },
  { do: 'wait', milliseconds: 700 },
  { ...APPROVE, fate: 'isCut', isBlind: true },
  { do: 'wait', milliseconds: 20_000 },
  { ...APPROVE, fate: 'arrives', isBlind: false },
];

/** The same when the app ends before the answer. */
const RESTARTED: Step[] = [
  { do: 'open', post: 4 },
  { do: 'wait', milliseconds: 700 },
  { ...APPROVE, post: 4, fate: 'isLate', isBlind: false },
  { do: 'restart' },
  { ...APPROVE, post: 4, fate: 'arrives', isBlind: false },
];

export const drawSteps = (seed: number): Step[] => {
  const chance = new Chance(seed);
  return [...TWICE, ...RESTARTED, ...Array.from({ length: STEP_COUNT }, () => drawStep(chance))];
};

export const tellSteps = (steps: Step[]) => steps.map((step) => Object.values(step).join(' ')).join(', ');

/** What has to occur at least once, or the runs have shown nothing. */
export const EXPECTED = [
  ...NAMES.map((name) => `${name} counted`),
  ...FATES,
  ...['another version', 'over another page', 'not read yet', 'told by name', 'a look turned down'],
];
