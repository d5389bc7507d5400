import type { Fault } from '../../service/faults';
import { Chance } from '../../service/world/chance';

/**
 * What befalls a text, or a picture, on its way to the service. `isOffline`: the phone itself has no network. `isBlank`: a
 * success that says nothing. `isExpired`: the session has ended.
 */
export type Fate =
  | 'arrives'
  | 'isRefused'
  | 'isForbidden'
  | 'isForgotten'
  | 'isBlank'
  | 'isExpired'
  | 'isLost'
  | 'isOffline'
  | 'isCut'
  | 'isLate';

/** What the service does then. */
export const FAULTS: Record<Fate, Omit<Fault, 'request'> | undefined> = {
  arrives: undefined,
  isOffline: undefined,
  isRefused: { status: 500 },
  isForbidden: { status: 403 },
  isForgotten: { status: 404 },
  isBlank: { status: 200, body: {} },
  isExpired: { status: 401 },
  isLost: { drop: true },
  isCut: { drop: true, isCarriedOut: true },
  isLate: { wait: true, isCarriedOut: true },
};

/** One thing that a member does, or that happens to them. `place` is where, for those steps that lead somewhere. */
export type Step =
  | {
      do:
        | 'type'
        | 'toNote'
        | 'toReply'
        | 'changeChannel'
        | 'leaveSomebodyOut'
        | 'addLink'
        | 'askAssistant'
        | 'macro'
        | 'actions'
        | 'onlyActions'
        | 'dropActions'
        | 'mention'
        | 'removePicture'
        | 'runMacro'
        | 'leave'
        | 'failBehind'
        | 'reload'
        | 'signOut'
        | 'lendPhone'
        | 'putClockBack'
        | 'putClockForward'
        | 'colleague'
        | 'customer'
        | 'wait';
    }
  | { do: 'open'; place: number }
  | { do: 'send' | 'addPicture' | 'replyPrivately' | 'noteOnContact'; fate: Fate };

const FATES: Fate[] = [
  'arrives',
  'isRefused',
  'isForbidden',
  'isForgotten',
  'isBlank',
  'isExpired',
  'isLost',
  'isOffline',
  'isCut',
  'isLate',
];
const PLACES = [0, 1, 2];

/** Every kind of step, the common ones more often. Steps that only tell something together stay together. */
const DECK: Step[][] = [
  ...Array.from({ length: 3 }, (): Step[] => [{ do: 'type' }]),
  // Whatever was on its way is given up after a while.
  ...FATES.map((fate): Step[] => [{ do: 'wait' }, { do: 'type' }, { do: 'send', fate }]),
  [{ do: 'send', fate: 'arrives' }],
  [{ do: 'send', fate: 'isLate' }],
  ...PLACES.map((place): Step[] => [{ do: 'open', place }]),
  [{ do: 'type' }, { do: 'send', fate: 'isLate' }, { do: 'reload' }],
  // A text on its way is locked, also for those who leave and come back.
  [
    { do: 'open', place: 2 },
    { do: 'type' },
    { do: 'send', fate: 'isLate' },
    { do: 'send', fate: 'arrives' },
    { do: 'leave' },
    { do: 'open', place: 2 },
    { do: 'send', fate: 'arrives' },
    { do: 'wait' },
  ],
  [
    { do: 'open', place: 1 },
    { do: 'wait' },
    { do: 'addPicture', fate: 'isLate' },
    { do: 'send', fate: 'arrives' },
  ],
  [
    { do: 'open', place: 1 },
    { do: 'wait' },
    { do: 'changeChannel' },
    { do: 'addPicture', fate: 'arrives' },
    { do: 'removePicture' },
  ],
  [{ do: 'addPicture', fate: 'arrives' }],
  [{ do: 'addPicture', fate: 'isRefused' }],
  [{ do: 'toNote' }],
  [
    { do: 'wait' },
    { do: 'toReply' },
    { do: 'toNote' },
    { do: 'type' },
    { do: 'send', fate: 'arrives' },
    { do: 'toReply' },
  ],
  [{ do: 'wait' }, { do: 'macro' }, { do: 'mention' }],
  [{ do: 'leave' }],
  [{ do: 'wait' }, { do: 'type' }, { do: 'failBehind' }],
  [{ do: 'wait' }, { do: 'toNote' }, { do: 'type' }, { do: 'failBehind' }],
  [{ do: 'wait' }, { do: 'toReply' }, { do: 'actions' }, { do: 'send', fate: 'arrives' }],
  // The actions of a note run with it, however late, and with no other one.
  [{ do: 'wait' }, { do: 'toNote' }, { do: 'actions' }, { do: 'send', fate: 'arrives' }, { do: 'type' }],
  [{ do: 'wait' }, { do: 'toNote' }, { do: 'actions' }, { do: 'send', fate: 'isLate' }],
  // The app is closed between a note and its macro.
  [
    { do: 'wait' },
    { do: 'toNote' },
    { do: 'actions' },
    { do: 'send', fate: 'isLate' },
    { do: 'reload' },
    { do: 'runMacro' },
  ],
  [{ do: 'wait' }, { do: 'toNote' }, { do: 'actions' }, { do: 'send', fate: 'isCut' }, { do: 'toReply' }],
  [
    { do: 'open', place: 2 },
    { do: 'wait' },
    { do: 'onlyActions' },
    { do: 'type' },
    { do: 'send', fate: 'arrives' },
  ],
  [{ do: 'wait' }, { do: 'actions' }, { do: 'dropActions' }],
  [
    { do: 'open', place: 1 },
    { do: 'wait' },
    { do: 'leaveSomebodyOut' },
    { do: 'addLink' },
    { do: 'type' },
    { do: 'send', fate: 'isRefused' },
    { do: 'reload' },
    { do: 'send', fate: 'arrives' },
  ],
  [{ do: 'wait' }, { do: 'toReply' }, { do: 'type' }, { do: 'askAssistant' }],
  [{ do: 'replyPrivately', fate: 'arrives' }],
  [{ do: 'replyPrivately', fate: 'isCut' }],
  [{ do: 'noteOnContact', fate: 'arrives' }],
  [{ do: 'noteOnContact', fate: 'isCut' }],
  [{ do: 'type' }, { do: 'send', fate: 'isLate' }, { do: 'colleague' }, { do: 'customer' }],
  [{ do: 'type' }, { do: 'customer' }, { do: 'colleague' }],
  [{ do: 'type' }, { do: 'signOut' }],
  [{ do: 'type' }, { do: 'send', fate: 'isLate' }, { do: 'signOut' }],
  [{ do: 'lendPhone' }],
  [{ do: 'putClockBack' }, { do: 'type' }, { do: 'send', fate: 'arrives' }],
  [{ do: 'putClockForward' }, { do: 'type' }, { do: 'send', fate: 'isCut' }],
];

const shuffle = (cards: Step[][], chance: Chance) => {
  const left = [...cards];
  return cards.flatMap(() => left.splice(chance.below(left.length), 1)[0]);
};

/** A whole deck, so that each run has every kind of step. The last word stays unsent. */
export const drawSteps = (seed: number): Step[] => [
  ...shuffle(DECK, new Chance(seed)),
  { do: 'wait' },
  { do: 'type' },
];

export const kindOf = (step: Step) => ('fate' in step ? `${step.do} (${step.fate})` : step.do);

/** What has to be possible at least once. */
export const KINDS_OF_STEPS = [...new Set(DECK.flat().map(kindOf))];

export const tellSteps = (steps: Step[]) =>
  steps.map((step) => ('place' in step ? `${step.do} ${step.place}` : kindOf(step))).join(', ');
