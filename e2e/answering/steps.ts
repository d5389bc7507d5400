import { Chance } from '../../service/world/chance';

/** What befalls a text, or a picture, on its way to the service. */
export type Fate = 'arrives' | 'isRefused' | 'isLost' | 'isCut' | 'isLate';

/** One thing that a member does. `place` is where, for those steps that lead somewhere. */
export type Step =
  | {
      do: 'type' | 'toNote' | 'toReply' | 'macro' | 'mention' | 'removePicture' | 'leave' | 'reload' | 'wait';
    }
  | { do: 'open'; place: number }
  | { do: 'send' | 'addPicture'; fate: Fate };

const FATES: Fate[] = ['arrives', 'isRefused', 'isLost', 'isCut', 'isLate'];
const PLACES = [0, 1, 2];

/** Every kind of step, the common ones more often. Steps that only tell something together stay together. */
const DECK: Step[][] = [
  ...Array.from({ length: 5 }, (): Step[] => [{ do: 'type' }]),
  ...FATES.map((fate): Step[] => [{ do: 'send', fate }]),
  // Whatever was on its way is given up by then.
  [{ do: 'wait' }, { do: 'type' }, { do: 'send', fate: 'isCut' }],
  ...PLACES.map((place): Step[] => [{ do: 'open', place }]),
  [{ do: 'type' }, { do: 'send', fate: 'isLate' }, { do: 'reload' }],
  // A text on its way is locked, also for those who leave and come back.
  [
    { do: 'open', place: 1 },
    { do: 'type' },
    { do: 'send', fate: 'isLate' },
    { do: 'send', fate: 'arrives' },
    { do: 'leave' },
    { do: 'open', place: 1 },
    { do: 'send', fate: 'arrives' },
    { do: 'wait' },
  ],
  [
    { do: 'addPicture', fate: 'isLate' },
    { do: 'send', fate: 'arrives' },
  ],
  [{ do: 'addPicture', fate: 'arrives' }],
  [{ do: 'addPicture', fate: 'isRefused' }],
  [{ do: 'removePicture' }],
  [{ do: 'toNote' }],
  [{ do: 'toReply' }],
  [{ do: 'toReply' }],
  [{ do: 'macro' }],
  [{ do: 'mention' }],
  [{ do: 'leave' }],
];

const shuffle = (cards: Step[][], chance: Chance) => {
  const left = [...cards];
  return cards.flatMap(() => left.splice(chance.below(left.length), 1)[0]);
};

/** Whole decks: a short run has every kind of step too. The last word stays unsent. */
export const drawSteps = (seed: number, decks: number): Step[] => {
  const chance = new Chance(seed);
  const steps = Array.from({ length: decks }, () => shuffle(DECK, chance)).flat();
  return [...steps, { do: 'wait' }, { do: 'type' }];
};

const inWords = (step: Step) =>
  'fate' in step ? `${step.do} (${step.fate})` : 'place' in step ? `${step.do} ${step.place}` : step.do;

export const tellSteps = (steps: Step[]) => steps.map(inWords).join(', ');

/** Leaves steps out as long as the fault still shows. `walk` answers the steps until it did, or nothing. */
export const shorten = async (steps: Step[], walk: (steps: Step[]) => Promise<Step[] | undefined>) => {
  let shortest = steps;
  for (let size = Math.ceil(steps.length / 2); size >= 1; size = size === 1 ? 0 : Math.ceil(size / 2)) {
    for (let start = 0; start < shortest.length; ) {
      const fewer = [...shortest.slice(0, start), ...shortest.slice(start + size)];
      const failing = fewer.length > 0 && (await walk(fewer));
      if (failing) shortest = failing;
      else start += size;
    }
  }
  return shortest;
};
