import { act, screen } from '@testing-library/react-native';
import { defer, of, Subject } from 'rxjs';
import { LocationSearchApiService } from '@/api/publishServices';
import { FacebookApiService } from '@/api/socialNetworkServices';
import { isFillingIn } from '@/shared/compose/fillIn';
import type { ApprovalWorkflow } from '@/shared/records/approvalWorkflow';
import type { LocationExtrasMap, SchedulerExtras, SponsorExtrasMap } from '@/shared/records/composeValue';
import type { Member } from '@/shared/records/member';
import type { SocialProfile } from '@/shared/records/profile';
import type { PublishCategory } from '@/shared/records/publishCategory';
import type { ComposeApprovalValue } from '@/shared/records/publishPost';
import { renderField } from '../testing/renderField';
import { Approval } from './approval/Approval';
import { LocationExtras } from './LocationExtras';
import { Scheduler } from './scheduler/Scheduler';
import { SponsorExtras } from './sponsor/SponsorExtras';
import { Watchers } from './Watchers';

jest.mock('@/ui/shared/sheet/BottomSheet');
jest.useFakeTimers({ now: new Date('2027-03-01T10:00:30.000Z') });

const users = [{ user: { id: 'u1', name: 'Ann' } }, { user: { id: 'u2', name: 'Bob' } }] as Member[];
const people = { users, groups: [] };

describe('who has to agree', () => {
  const approvalWorkflows = [{ id: 'w1', name: 'Two pairs of eyes' }] as ApprovalWorkflow[];
  const show = (
    start: ComposeApprovalValue,
    rules: { reviewersEnabled?: boolean; isReviewersSettingKnown?: boolean; editingSavedPost?: boolean } = {},
    onUnfinished?: (isUnfinished: boolean) => void,
  ) =>
    renderField<ComposeApprovalValue>(
      (field) => (
        <Approval
          {...field}
          {...people}
          approvalWorkflows={approvalWorkflows}
          reviewersEnabled
          editingSavedPost={false}
          {...rules}
          onUnfinished={onUnfinished}
        />
      ),
      start,
    );
  const byAnn: ComposeApprovalValue = { type: 'USERS', users: ['u1'], suppressNotification: false };

  it.each<[string, Parameters<typeof show>[1], ComposeApprovalValue | undefined]>([
    ['stay where members may choose them', {}, undefined],
    [
      'stay while nobody knows whether members may',
      { reviewersEnabled: false, isReviewersSettingKnown: false },
      undefined,
    ],
    ['stay in a saved post', { reviewersEnabled: false, editingSavedPost: true }, undefined],
    ['go where members may not choose them', { reviewersEnabled: false }, { type: 'NONE' }],
  ])('restored approvers %s', async (_why, rules, written) => {
    const field = await show(byAnn, rules);
    expect(field.written.at(-1)).toEqual(written);
    screen.getByText(written ? 'None' : 'One approver');
  });

  it('approvers who go by themselves are no change of whoever only looks at a copy', async () => {
    const wereFilledIn: boolean[] = [];
    await renderField<ComposeApprovalValue>(
      ({ value, onChange }) => (
        <Approval
          value={value}
          onChange={(changed) => {
            wereFilledIn.push(isFillingIn());
            onChange(changed);
          }}
          {...people}
          reviewersEnabled={false}
          editingSavedPost={false}
        />
      ),
      byAnn,
    );
    expect(wereFilledIn).toEqual([true]);
  });

  it('tells of a post that would go out without the approval that its author asked for', async () => {
    const onUnfinished = jest.fn();
    const field = await show({ type: 'NONE' }, {}, onUnfinished);
    expect(onUnfinished).toHaveBeenLastCalledWith(false);
    await field.act('None');
    await field.act('Users');
    expect(onUnfinished).toHaveBeenLastCalledWith(true);
    screen.getByText(/Without one, the post is not sent for approval/);
    expect(field.written.at(-1)).toEqual({ type: 'NONE' });

    await field.act('Select approver');
    await field.act('Ann');
    await field.act('Suppress approval notifications for this post');
    expect(onUnfinished).toHaveBeenLastCalledWith(false);
    expect(field.written.at(-1)).toEqual({ ...byAnn, suppressNotification: true });
  });
});

describe('when a post goes out', () => {
  const categories = [
    { id: 'k1', name: 'News', color: 'red', isActive: true },
    { id: 'k2', name: 'Tea', color: 'green', isActive: true },
  ] as PublishCategory[];
  const show = (scheduler: SchedulerExtras['scheduler']) =>
    renderField<SchedulerExtras>((field) => <Scheduler {...field} categories={categories} />, { scheduler });

  it('offers an hour from now, also when the page was left open for longer', async () => {
    const field = await show({ type: 'NOW' });
    expect(field.written).toEqual([{ scheduler: { type: 'NOW' } }]);
    jest.setSystemTime(new Date('2027-03-01T13:00:30.000Z'));
    await field.act('Custom time');
    expect(field.written.at(-1)?.scheduler).toMatchObject({
      type: 'SCHEDULED',
      scheduled: '2027-03-01T14:00:00.000Z',
    });
  });

  it('takes the first category until another is chosen, and never one in place of an unknown one', async () => {
    const field = await show({ type: 'CATEGORY', category: 'gone' });
    expect(field.written.at(-1)?.scheduler.category).toBe('gone');
    await field.replace({ scheduler: { type: 'CATEGORY' } });
    expect(field.written.at(-1)?.scheduler.category).toBe('k1');
    await field.act('News');
    await field.act('Tea');
    expect(field.written.at(-1)).toEqual({ scheduler: { type: 'CATEGORY', category: 'k2' } });
  });

  it('leaves the times of single networks as they are', async () => {
    const stored: SchedulerExtras['scheduler'] = {
      type: 'SCHEDULED',
      scheduled: '2027-03-05T09:00:00.000Z',
      additionalTimes: [],
      scheduledByNetwork: true,
      networkSchedules: [{ network: 'twitter', scheduled: '2027-03-06T09:00:00.000Z', additionalTimes: [] }],
    };
    const field = await show(stored);
    expect(field.written.at(-1)).toEqual({ scheduler: stored });
  });
});

const page = (id: string) => ({ id, name: id, network: 'facebook' }) as SocialProfile;

it('a sponsor is for pages that may have one, each of which is asked about until there is an answer', async () => {
  const answers: Record<string, Subject<boolean>> = {};
  const ask = jest.fn((id: string) => {
    answers[id] = new Subject();
    return answers[id];
  });
  const getProfilePermission = (id: string) => defer(() => ask(id));
  const services = new Map([
    [FacebookApiService, { getProfilePermission, pageSearch: () => of([{ id: 's1', name: 'Cups' }]) }],
  ]);
  const field = await renderField<SponsorExtrasMap>(
    (props) => <SponsorExtras {...props} spaceId="s" profiles={[page('Kyoto'), page('Osaka')]} />,
    { facebook: null },
    services,
  );
  const name = 'Facebook Brand Sponsor, Type to search and add a branded page';
  expect(screen.getByLabelText(name)).toBeDisabled();
  act(() => {
    answers.Osaka.error(new Error('offline'));
    answers.Kyoto.next(true);
    answers.Kyoto.complete();
  });
  screen.getByText(/^Sponsor content unavailable for/);
  await field.act(name);
  act(() => jest.advanceTimersByTime(1_000));
  act(() => answers.Osaka.next(true));
  expect(screen.queryByText(/^Sponsor content unavailable for/)).toBeNull();
  await field.act('Type to search and add a branded page: cu');
  await field.act('Cups');
  expect(field.written).toEqual([{ facebook: { id: 's1', name: 'Cups' } }]);
  expect(ask).toHaveBeenCalledTimes(3);
});

it('each network has a place of its own, and TikTok only those of the channel', async () => {
  const search = jest.fn(() => of([{ id: 'p1', name: 'Uji' }]));
  const channels = [page('f'), { id: 't', network: 'tiktok' }, { id: 't2', network: 'tiktok' }];
  const field = await renderField<LocationExtrasMap>(
    (props) => <LocationExtras {...props} spaceId="s" profiles={channels as SocialProfile[]} />,
    {
      facebook: { id: 'p0', name: 'Nara' },
      instagram: { id: 'p0', name: 'Nara' },
      threads: null,
      tiktok: null,
    },
    new Map([[LocationSearchApiService, { search }]]),
  );
  await field.act('Location, Type to search and add a location');
  await field.act('Type to search and add a location: u');
  await field.act('Uji');
  expect(search).toHaveBeenCalledWith('s', 'u', 'tiktok', 't');
  expect(field.written.at(-1)).toMatchObject({ instagram: { name: 'Nara' }, tiktok: { name: 'Uji' } });
  await field.act('Facebook location, Nara');
  await field.act('Nara');
  expect(field.written.at(-1)).toMatchObject({ facebook: null, instagram: { name: 'Nara' } });
});

it('watchers who have left stay, and are not named', async () => {
  const field = await renderField<string[]>((props) => <Watchers {...props} {...people} />, ['gone', 'u2']);
  await field.act('Select Users/User Groups, Bob');
  await field.act('Ann');
  expect(field.written).toEqual([['gone', 'u2', 'u1']]);
});
