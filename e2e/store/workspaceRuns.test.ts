import { membersActions } from '@/store/workspace/members/actions';
import { membersSelectors } from '@/store/workspace/members/slice';
import { onlineMembersSelectors } from '@/store/workspace/onlineMembers/slice';
import { organizationSelectors } from '@/store/workspace/organizations/slice';
import { profileGroupsSelectors } from '@/store/workspace/profileGroups/slice';
import { profilesActions } from '@/store/workspace/profiles/actions';
import { profilesSelectors } from '@/store/workspace/profiles/slice';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { tagsSelectors } from '@/store/workspace/tags/slice';
import { userGroupsSelectors } from '@/store/workspace/userGroups/slice';
import { Chance } from '../../service/world/chance';
import type { Live, LiveMember } from './live';
import { randomRuns } from './randomRuns';

const KENJI = 'kenji@hoshino.example';

const SHOWN = {
  space: spacesSelectors.currentItem,
  membership: spacesSelectors.membership,
  settings: spacesSelectors.settings,
  permissions: spacesSelectors.profilePermissions,
  organizationId: organizationSelectors.currentItemId,
  isPhoneForbidden: organizationSelectors.restrictMobileAccess,
  reviewers: organizationSelectors.publishReviewersEnabled,
  members: membersSelectors.all,
  groups: userGroupsSelectors.all,
  channels: profilesSelectors.all,
  channelGroups: profileGroupsSelectors.all,
  tags: tagsSelectors.all,
  present: onlineMembersSelectors.exceptMe,
};
const shownTo = ({ read }: LiveMember) =>
  Object.fromEntries(Object.entries(SHOWN).map(([name, selector]) => [name, read<unknown>(selector)]));

/** A member who moves between spaces of two organizations over a bad network, while colleagues come and go. */
const run = async (seed: number, live: Live) => {
  const chance = new Chance(seed);
  const member = live.signIn(KENJI);
  const { client, read, store } = member;
  store.dispatch(spacesActions.fetchItems());
  await live.settle();
  const choose = () => store.dispatch(spacesActions.setCurrentItemId(chance.pick(read(spacesSelectors.ids))));

  const colleagues: LiveMember[] = [];
  const steps: Record<string, () => unknown> = {
    choose,
    chooseTwice: () => {
      choose();
      choose();
    },
    openPage: () => {
      store.dispatch(membersActions.fetchActiveSpaceItems());
      store.dispatch(profilesActions.fetchActiveOrgItems());
    },
    tunnel: async () => {
      client.disconnect();
      await live.pass(chance.below(4_000));
      client.connect();
    },
    come: async () => {
      const colleague = live.signIn('emma@hoshino.example');
      colleagues.push(colleague);
      await colleague.enter('space_tokyo');
    },
    go: () => colleagues.pop()?.leave(),
  };
  live.control.weather = () =>
    chance.is(0.15) ? { request: '*', status: 500 } : { request: '*', wait: chance.below(3_000) };
  const taken: string[] = [];
  for (let i = 0; i < 14; i++) {
    taken.push(chance.pick(Object.keys(steps)));
    await steps[taken.at(-1)!]!();
    await live.pass(chance.below(1_500));
  }
  choose();
  live.control.weather = undefined;
  await live.pass(130_000);

  // Whoever comes now sees nothing but the truth.
  const newcomer = live.signIn(KENJI);
  await newcomer.enter(read(spacesSelectors.currentItemId)!);
  expect({ taken, ...shownTo(member) }).toEqual({ taken, ...shownTo(newcomer) });
};

randomRuns('a space ends with all that belongs to it', 3, run);
