/** What befalls an event instead of its usual way. */
export type EventFault = {
  /** The event's name, "*" for any text. */
  event: string;
  /** `overtaken`: the next event, whatever its kind, arrives first. `held`: it waits for `releaseEvents`. */
  fate: 'lost' | 'doubled' | 'held' | 'overtaken';
  /** How often; without it until `releaseEvents`. */
  times?: number;
};

type Place = 'space' | 'engage' | 'publish' | 'asset' | 'story';
type Subject = { id: string; spaceId: string };
type Told = [place: Place, event: string, data?: (subject: never) => object];

const id = ({ id }: Subject) => ({ id });
const story = ({ id, story }: Subject & { story: string }) => ({
  story,
  entity: id,
  isEntityDeleted: false,
});

/** Which change is told where, under which name, and with what. */
export const TOLD = {
  memberStatus: [
    'space',
    'memberStatusUpdated',
    ({ id, orgId }: Subject & { orgId: string }) => ({ id, orgId }),
  ],
  taggings: ['space', 'taggingsUpdated', ({ id }: Subject) => ({ entity: id })],
  watchers: [
    'space',
    'watchersUpdated',
    ({ id, watchers }: Subject & { watchers: string[] }) => ({ entity: id, watchers }),
  ],
  conversation: ['engage', 'engageConversationUpdated', id],
  message: ['engage', 'messageUpdated', id],
  messageGone: ['engage', 'messageDeleted', id],
  storyNew: ['story', 'storyCreated', story],
  story: ['story', 'storyUpdated', story],
  storyGone: ['story', 'storyDeleted', story],
  post: ['publish', 'postUpdated', id],
  postGone: ['publish', 'postDeleted', id],
  asset: ['asset', 'assetUpdated', id],
  assetNew: ['asset', 'assetCreated', ({ spaceId }: Subject) => ({ spaceId })],
} satisfies Record<string, Told>;

export type Change = keyof typeof TOLD;
export type SubjectOf<C extends Change> = Parameters<(typeof TOLD)[C][2]>[0];

export const channelOf = (spaceId: string, place: Place) =>
  `presence-s_${spaceId}${place === 'space' ? '' : `_${place}`}`;
