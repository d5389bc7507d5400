import { Chance } from '../../service/world/chance';

/**
 * What befalls a post, or a picture, on its way to the service. `isOffline`: the phone itself has no network.
 * `isUnknown`: the answer is lost, and the service does not tell what it holds either. `isBlank`: it says nothing.
 */
export type Fate =
  'arrives' | 'isRefused' | 'isLost' | 'isOffline' | 'isCut' | 'isLate' | 'isUnknown' | 'isBlank';

/** The form for all networks, or that of one. */
export type Tab = 'all' | Network;
export type Network = 'facebook' | 'linkedin' | 'twitter' | 'threads';

export type Way = 'now' | 'planned' | 'draft';

/** One thing that a member does while they compose. */
export type Step =
  | {
      do:
        | 'preview'
        | 'options'
        | 'leave'
        | 'reload'
        | 'otherSpace'
        | 'background'
        | 'wait'
        | 'breakRule'
        | 'copy';
    }
  | { do: 'edit'; isKept: boolean }
  | { do: 'type' | 'erase' | 'comment' | 'eraseComment' | 'link' | 'removeLink' | 'removePicture'; tab: Tab }
  | { do: 'toggle' | 'customise'; network: Network }
  | { do: 'picture'; tab: Tab; fate: Fate }
  | { do: 'send'; fate: Fate; way: Way };

const NETWORKS: Network[] = ['facebook', 'linkedin', 'twitter', 'threads'];
const TABS: Tab[] = ['all', ...NETWORKS];
const FATES: Fate[] = ['arrives', 'isRefused', 'isLost', 'isOffline', 'isCut', 'isLate', 'isBlank'];
/** One for each fate, and another one in the next run. */
const WAYS: Way[] = ['draft', 'planned', 'now', 'now', 'planned', 'draft', 'now'];

type Card = (tab: Tab, network: Network) => Step[];

/** Every kind of step, the common ones more often. Steps that only tell something together stay together. */
const createDeck = (seed: number): Card[] => [
  () => [{ do: 'type', tab: 'all' }],
  (_tab, network) => [{ do: 'type', tab: network }],
  (tab) => [
    { do: 'type', tab },
    { do: 'erase', tab },
  ],
  () => [{ do: 'comment', tab: 'all' }],
  (tab) => [{ do: 'comment', tab }],
  (tab) => [{ do: 'eraseComment', tab }],
  (_tab, network) => [{ do: 'customise', network }],
  () => [{ do: 'link', tab: 'all' }],
  (_tab, network) => [{ do: 'toggle', network }],
  (_tab, network) => [{ do: 'toggle', network }],
  (tab) => [
    { do: 'picture', tab, fate: 'arrives' },
    { do: 'removePicture', tab },
  ],
  () => [{ do: 'picture', tab: 'all', fate: 'arrives' }],
  (tab) => [{ do: 'picture', tab, fate: 'isRefused' }],
  () => [
    { do: 'picture', tab: 'all', fate: 'isLate' },
    { do: 'send', fate: 'arrives', way: 'now' },
    { do: 'wait' },
  ],
  () => [{ do: 'preview' }],
  () => [{ do: 'options' }],
  () => [{ do: 'breakRule' }],
  (tab) => [{ do: 'picture', tab, fate: 'isLate' }, { do: 'leave' }, { do: 'wait' }],
  (tab) => [{ do: 'type', tab }, { do: 'background' }, { do: 'reload' }],
  () => [{ do: 'otherSpace' }],
  () => [{ do: 'edit', isKept: true }],
  () => [{ do: 'edit', isKept: false }],
  () => [{ do: 'copy' }],
  // Whatever is on its way is given up after a while.
  ...FATES.map(
    (fate, index): Card =>
      (_tab, network) => [
        { do: 'type', tab: network },
        { do: 'send', fate, way: WAYS[(index + seed) % WAYS.length]! },
        { do: 'wait' },
      ],
  ),
  () => [{ do: 'send', fate: 'isLate', way: 'now' }, { do: 'reload' }],
  () => [
    { do: 'send', fate: 'isLate', way: 'now' },
    { do: 'send', fate: 'arrives', way: 'now' },
    { do: 'otherSpace' },
    { do: 'wait' },
  ],
  () => [
    { do: 'send', fate: 'isUnknown', way: 'now' },
    { do: 'type', tab: 'all' },
    { do: 'send', fate: 'arrives', way: 'now' },
  ],
];

const shuffle = (cards: Card[], chance: Chance) => {
  const left = [...cards];
  const pick = <One>(all: One[]) => all[chance.below(all.length)]!;
  return cards.flatMap(() => left.splice(chance.below(left.length), 1)[0]!(pick(TABS), pick(NETWORKS)));
};

/** At the start: beside a picture, a link has no card from which it could be taken away. */
const FIRST: Step[] = [
  { do: 'link', tab: 'all' },
  { do: 'removeLink', tab: 'all' },
];

/** A whole deck, so that each run has every kind of step. The last word stays unsent. */
export const drawSteps = (seed: number): Step[] => [
  { do: 'toggle', network: NETWORKS[seed % 4]! },
  ...FIRST,
  ...shuffle(createDeck(seed), new Chance(seed)),
  { do: 'type', tab: 'all' },
];

export const kindOf = (step: Step) => ('fate' in step ? `${step.do} (${step.fate})` : step.do);

/** What has to be possible at least once. */
export const KINDS_OF_STEPS = [
  ...new Set([...FIRST, ...createDeck(0).flatMap((card) => card('all', 'facebook'))].map(kindOf)),
];

const tellStep = (step: Step) =>
  [kindOf(step), 'tab' in step && step.tab, 'network' in step && step.network, 'way' in step && step.way]
    .filter(Boolean)
    .join(' ');
export const tellSteps = (steps: Step[]) => steps.map(tellStep).join(', ');
