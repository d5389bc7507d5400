import { Chance } from '../../service/world/chance';

/** What befalls a post, or a picture, on its way to the service. `isOffline`: the phone itself has no network. */
export type Fate = 'arrives' | 'isRefused' | 'isLost' | 'isOffline' | 'isCut' | 'isLate';

/** The form for all networks, or that of one. */
export type Tab = 'all' | Network;
export type Network = 'facebook' | 'linkedin' | 'twitter' | 'threads';

export type Way = 'now' | 'planned' | 'draft';

/** One thing that a member does while they compose. */
export type Step =
  | { do: 'preview' | 'options' | 'leave' | 'reload' | 'otherSpace' | 'background' | 'wait' | 'breakRule' }
  | { do: 'type' | 'erase' | 'comment' | 'link' | 'removeLink' | 'removePicture'; tab: Tab }
  | { do: 'toggle'; network: Network }
  | { do: 'picture'; tab: Tab; fate: Fate }
  | { do: 'send'; fate: Fate; way: Way };

const NETWORKS: Network[] = ['facebook', 'linkedin', 'twitter', 'threads'];
const TABS: Tab[] = ['all', ...NETWORKS];
const FATES: Fate[] = ['arrives', 'isRefused', 'isLost', 'isOffline', 'isCut', 'isLate'];
const WAYS: Way[] = ['now', 'planned', 'draft'];

const on = (steps: readonly ('type' | 'erase' | 'comment' | 'link' | 'removeLink' | 'removePicture')[]) =>
  steps.flatMap((what) => TABS.map((tab): Step[] => [{ do: what, tab }]));

/** Every kind of step, the common ones more often. Steps that only tell something together stay together. */
const DECK: Step[][] = [
  ...Array.from({ length: 3 }, (): Step[] => [{ do: 'type', tab: 'all' }]),
  ...on(['type', 'comment']),
  ...NETWORKS.map((network): Step[] => [{ do: 'toggle', network }]),
  [
    { do: 'type', tab: 'facebook' },
    { do: 'erase', tab: 'facebook' },
  ],
  [{ do: 'erase', tab: 'all' }],
  [
    { do: 'link', tab: 'all' },
    { do: 'removeLink', tab: 'linkedin' },
  ],
  [{ do: 'link', tab: 'facebook' }],
  [{ do: 'picture', tab: 'all', fate: 'arrives' }],
  [{ do: 'picture', tab: 'linkedin', fate: 'isRefused' }],
  [
    { do: 'picture', tab: 'all', fate: 'isLate' },
    { do: 'send', fate: 'arrives', way: 'now' },
  ],
  [{ do: 'removePicture', tab: 'all' }],
  [{ do: 'preview' }],
  [{ do: 'options' }],
  [{ do: 'breakRule' }],
  [{ do: 'leave' }],
  [{ do: 'reload' }],
  [{ do: 'background' }, { do: 'reload' }],
  [{ do: 'otherSpace' }],
  // Whatever was on its way is given up after a while.
  ...FATES.map((fate, index): Step[] => [
    { do: 'wait' },
    { do: 'type', tab: 'all' },
    { do: 'send', fate, way: WAYS[index % 3]! },
  ]),
  [{ do: 'send', fate: 'isLate', way: 'now' }, { do: 'reload' }],
  [{ do: 'send', fate: 'isLate', way: 'now' }, { do: 'leave' }, { do: 'send', fate: 'arrives', way: 'now' }],
  [
    { do: 'send', fate: 'isCut', way: 'now' },
    { do: 'type', tab: 'all' },
    { do: 'send', fate: 'arrives', way: 'now' },
  ],
  [{ do: 'send', fate: 'arrives', way: 'now' }],
];

const shuffle = (cards: Step[][], chance: Chance) => {
  const left = [...cards];
  return cards.flatMap(() => left.splice(chance.below(left.length), 1)[0]!);
};

/** A whole deck, so that each run has every kind of step. The last word stays unsent. */
export const drawSteps = (seed: number): Step[] => [
  { do: 'toggle', network: NETWORKS[seed % 4]! },
  ...shuffle(DECK, new Chance(seed)),
  { do: 'wait' },
  { do: 'type', tab: 'all' },
];

export const kindOf = (step: Step) => ('fate' in step ? `${step.do} (${step.fate})` : step.do);

/** What has to be possible at least once. */
export const KINDS_OF_STEPS = [...new Set(DECK.flat().map(kindOf))];

const tellStep = (step: Step) =>
  [kindOf(step), 'tab' in step && step.tab, 'network' in step && step.network, 'way' in step && step.way]
    .filter(Boolean)
    .join(' ');
export const tellSteps = (steps: Step[]) => steps.map(tellStep).join(', ');
