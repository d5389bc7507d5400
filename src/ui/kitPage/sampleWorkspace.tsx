import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { ApiContainerContext } from '@/api/http/ApiContainerProvider';
import type { MediaEntity } from '@/shared/records/media';
import type { Member } from '@/shared/records/member';
import type { ProfileGroup, SocialProfile } from '@/shared/records/profile';
import type { Tag } from '@/shared/records/tag';
import type { UserGroup } from '@/shared/records/userGroup';
import type { StoreAction } from '@/store/core/actions';
import { mediasReducer } from '@/store/publish/medias/slice';
import { combineSlices } from '@/store/root/rootReducer';
import { pictures, sampleServices } from './sampleServices';
import { TAGGED_MESSAGE, TRANSLATED_TEXT } from './sections/threadEntries';

const NAMES = [
  'Ann Smith',
  'Bob O’Neil',
  '山田 健',
  'Ann Taylor-Montgomery von Hohenstein',
  'A](b',
  '佐藤 さくら',
];

export const toMember = (name: string, index: number): Member => ({
  user: {
    id: `u${index + 1}`,
    name,
    icon: { type: 'avatar', avatar: { initials: name, url: null } },
    statusAway: index === 1 || index === 4,
  },
  organizationId: 'o1',
  isActive: true,
  isOwner: true,
});

export const MEMBERS = NAMES.map(toMember);
export const GROUPS: UserGroup[] = [
  { id: 'g1', name: 'Support', icon: { type: 'emoji', emoji: '🎧' } },
  { id: 'g2', name: '編集部', icon: { type: 'color', color: 'red' } },
];

export const toTag = (name: string, index: number): Tag => ({
  id: `t${index + 1}`,
  name,
  path: index % 2 ? `Region / ${name}` : name,
  icon: index % 3 ? { type: 'emoji', emoji: '📌' } : undefined,
  scope: ['engage'],
  isActive: true,
});
export const TAGS = [
  'Refund',
  'Kyoto',
  'A tag with a name that is far too long for one line of a phone',
  '請求',
  'VIP',
  'Oslo',
].map(toTag);

const toChannel = (network: SocialProfile['network'], name: string, index: number) => ({
  id: `c${index + 1}`,
  network,
  name,
  type: 'fb_page' as const,
  isValid: true,
  icon: { type: 'avatar' as const, avatar: { initials: name, url: null } },
});
export const CHANNELS: SocialProfile[] = [
  toChannel('facebook', 'Tea House', 0),
  toChannel('instagram', 'teahouse', 1),
  toChannel('facebook', 'Tea House Osaka', 2),
  toChannel('tiktok', 'ティーハウス', 3),
  toChannel('twitter', 'teahouse_help', 4),
];
export const CHANNEL_GROUPS: ProfileGroup[] = [
  { id: 'pg1', name: 'All of Japan', icon: { type: 'emoji', emoji: '🗾' }, channels: ['c3', 'c4'] },
];

export const ONLINE = [{ id: 'u1' }, { id: 'u2' }, { id: 'u3' }];

const asEntities = <Item extends { id: string }>(items: Item[]) => ({
  ids: items.map(({ id }) => id),
  entities: Object.fromEntries(items.map((item) => [item.id, item])),
});

/** A medium of a post whose first one it is has a title of its own. */
export const FILM: MediaEntity = {
  ...pictures(1)[0]!,
  id: 'film',
  mediaType: 'video',
  isPhoto: false,
  isVideo: true,
};

const emptyState = combineSlices()(undefined, { type: '@kitPage/start' } as StoreAction);
const directory = asEntities(MEMBERS.map((member) => ({ id: member.user.id, member })));
const state = {
  ...emptyState,
  spaces: { ...emptyState.spaces, currentItemId: 's1' },
  medias: { ...emptyState.medias, ...asEntities([...pictures(10), FILM]) },
  members: { ...emptyState.members, ...directory, directoryIds: directory.ids },
  onlineMembers: { ...emptyState.onlineMembers, ...asEntities(ONLINE) },
  entityTaggings: {
    ...emptyState.entityTaggings,
    ...asEntities([{ id: TAGGED_MESSAGE, taggings: TAGS.map(({ id }) => ({ tagId: id })) }]),
  },
  translate: {
    ...emptyState.translate,
    ...asEntities([{ id: TRANSLATED_TEXT, response: { translatedText: 'How hot should the water be?' } }]),
  },
};

const SHOW_ONLINE = '@kitPage/showOnline';
const store = createStore((current: typeof state = state, action: { type: string; ids?: string[] }) => ({
  ...current,
  medias: mediasReducer(current.medias, action as StoreAction),
  onlineMembers:
    action.type === SHOW_ONLINE
      ? { ...current.onlineMembers, ...asEntities((action.ids ?? []).map((id) => ({ id }))) }
      : current.onlineMembers,
}));

/** Journeys change who is online while a list is open. */
Object.assign(globalThis, { showOnline: (ids: string[]) => store.dispatch({ type: SHOW_ONLINE, ids }) });

/** A small team in a store of its own, for the components that know who is there. */
export const SampleWorkspace = ({ children }: { children: ReactNode }) => (
  <ApiContainerContext.Provider value={sampleServices}>
    <Provider store={store}>{children}</Provider>
  </ApiContainerContext.Provider>
);
