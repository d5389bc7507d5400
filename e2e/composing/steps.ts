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

/** `again`: as it was sent before. */
export type Way = 'now' | 'planned' | 'draft' | 'again';

/** What can be chosen beside the words. */
export const CHOICES = ['approval', 'onlyMe', 'tag', 'noComments', 'fewReplies'] as const;
export type Choice = (typeof CHOICES)[number];

type TabDeed =
  | 'type'
  | 'correct'
  | 'erase'
  | 'comment'
  | 'eraseComment'
  | 'link'
  | 'removeLink'
  | 'removePicture'
  | 'drag';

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
  | { do: TabDeed; tab: Tab }
  | { do: 'toggle' | 'customise' | 'shorten'; network: Network }
  | { do: 'choose'; choice: Choice }
  | { do: 'picture'; tab: Tab; fate: Fate }
  | { do: 'send'; fate: Fate; way: Way };

const NETWORKS: Network[] = ['facebook', 'linkedin', 'twitter', 'threads'];
const TABS: Tab[] = ['all', ...NETWORKS];
const FATES: Fate[] = ['arrives', 'isRefused', 'isLost', 'isOffline', 'isCut', 'isLate', 'isBlank'];
/** One for each fate, and another one in the next run. */
const WAYS: Way[] = ['draft', 'planned', 'now', 'now', 'planned', 'draft', 'now'];

type Card = (tab: Tab, network: Network, choice: Choice) => Step[];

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
  (tab) => [{ do: 'correct', tab }],
  // For a moment, the text for all is that of the network again.
  (_tab, network) => [
    { do: 'type', tab: 'all' },
    { do: 'type', tab: 'all' },
    { do: 'shorten', network },
    { do: 'correct', tab: 'all' },
  ],
  (_tab, _network, choice) => [{ do: 'choose', choice }],
  (_tab, _network, choice) => [{ do: 'choose', choice }],
  () => [{ do: 'link', tab: 'all' }],
  (_tab, network) => [{ do: 'toggle', network }],
  (_tab, network) => [{ do: 'toggle', network }],
  (tab) => [
    { do: 'picture', tab, fate: 'arrives' },
    { do: 'removePicture', tab },
  ],
  () => [{ do: 'picture', tab: 'all', fate: 'arrives' }],
  (tab) => [
    { do: 'removeLink', tab },
    { do: 'picture', tab, fate: 'isRefused' },
  ],
  () => [
    { do: 'picture', tab: 'all', fate: 'isLost' },
    { do: 'send', fate: 'arrives', way: 'now' },
  ],
  // They end in another order.
  (tab) => [
    { do: 'picture', tab: 'all', fate: 'isLate' },
    { do: 'picture', tab: 'all', fate: 'isLate' },
    { do: 'picture', tab: 'all', fate: 'arrives' },
    { do: 'drag', tab },
    { do: 'wait' },
  ],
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
  () => [{ do: 'picture', tab: 'all', fate: 'isLate' }, { do: 'reload' }],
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
  () => [
    { do: 'send', fate: 'isUnknown', way: 'planned' },
    { do: 'send', fate: 'arrives', way: 'again' },
  ],
  (_tab, _network, choice) => [
    { do: 'send', fate: 'isUnknown', way: 'planned' },
    { do: 'choose', choice },
    { do: 'send', fate: 'arrives', way: 'again' },
  ],
];

const shuffle = (cards: Card[], chance: Chance) => {
  const left = [...cards];
  const pick = <One>(all: One[]) => all[chance.below(all.length)]!;
  return cards.flatMap(() =>
    left.splice(chance.below(left.length), 1)[0]!(pick(TABS), pick(NETWORKS), pick([...CHOICES])),
  );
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
  ...new Set([...FIRST, ...createDeck(0).flatMap((card) => card('all', 'facebook', 'tag'))].map(kindOf)),
];

const tellStep = (step: Step) =>
  [
    kindOf(step),
    'tab' in step && step.tab,
    'network' in step && step.network,
    'choice' in step && step.choice,
    'way' in step && step.way,
  ]
    .filter(Boolean)
    .join(' ');
export const tellSteps = (steps: Step[]) => steps.map(tellStep).join(', ');
