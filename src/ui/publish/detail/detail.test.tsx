import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { drafts } from '@/core/drafts/drafts';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import type { PublishPost } from '@/shared/records/publishPost';
import { BottomSheet } from '@/ui/shared/sheet/BottomSheet';
import { shownTexts } from '@/ui/shared/testing/shownTexts';
import { touch } from '@/ui/shared/testing/touch';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { ApprovalActionbar } from './ApprovalActionbar';
import { Insights } from './Insights';
import { NoticeBar } from './NoticeBar';
import { RejectPostBottomSheet } from './RejectPostBottomSheet';
import { Schedule } from './Schedule';

jest.mock('@/ui/shared/sheet/BottomSheet');

const post = (fields: Partial<PublishPost>): PublishPost => ({ id: 'p', type: 'post', ...fields });

const wrap = (part: ReactNode, user: object = {}) => (
  <Provider store={legacy_createStore(() => ({ user: { user } }) as never)}>
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>{part}</PaperProviderWrapper>
    </TranslateMessageProvider>
  </Provider>
);
const draw = (part: ReactNode, user?: object) => render(wrap(part, user));

const texts = () => shownTexts(screen.toJSON());

// No machine of ours stands there.
const FAR = 'Pacific/Kiritimati';

it.each([
  ['the zone where it is not the device’s', { timezone: FAR }, '3/6/2025 10:00 AM GMT+14'],
  ['24 hours', { timezone: FAR, timeFormat: '24' }, '3/6/2025 10:00 GMT+14'],
  [
    'the device’s time, for want of a known zone',
    { timezone: 'Mars/Base' },
    /^Scheduled at: [\d/]+ [\d:]+ [AP]M$/,
  ],
])('the schedule names %s', (_what, user, written) => {
  draw(<Schedule value={post({ publishedAt: '2025-03-05T20:00:00Z' })} />, user);
  const line = texts().join().replace(/\s/g, ' ');
  expect(line).toEqual(
    typeof written === 'string' ? `Scheduled at: ${written}` : expect.stringMatching(written),
  );
});

it('a post without a date claims none', () => {
  draw(<Schedule value={post({ state: 'DRAFT' })} />);
  expect(texts()).toEqual([]);
});

const FAILED = 'Failed to publish this post';
it.each<[string, Partial<PublishPost>, string[]]>([
  [
    'can be sent again',
    { state: 'FAILED', permission: { canSendNow: true } },
    [FAILED, 'Too long', 'Retry Now'],
  ],
  ['cannot be sent again by everyone', { state: 'FAILED', permission: {} }, [FAILED, 'Too long']],
  [
    'is too late to be sent again',
    { state: 'FAILED', scheduleTimeHasPassed: true, permission: { canSendNow: true } },
    ['The scheduled time for this post has passed'],
  ],
  ['is gone once the post is out', { state: 'SENT' }, []],
])('what failed %s', (_what, fields, shown) => {
  draw(
    <NoticeBar
      value={post(fields)}
      failedStory={{ id: 's', type: 'postFailed', text: 'Too long' }}
      onRetryNow={() => {}}
    />,
  );
  expect(texts()).toEqual(shown);
});

it('a count that is not there yet is 0, and one that its network does not know is left out', () => {
  draw(<Insights value={post({ insights: { likes: 1200, shares: null } })} />);
  expect(texts().slice(0, 5)).toEqual(['Insights', 'Likes', '1,200', 'Comments', '0']);
});

it('a post is turned down once, for a reason, also where nothing is kept', () => {
  const onReject = jest.fn();
  const reasons = [{ id: 'r', spaceId: 's', text: 'Too long' }];
  draw(<RejectPostBottomSheet rejectionReasons={reasons} onReject={onReject} />);
  const press = () => fireEvent.press(screen.getAllByRole('button', { name: 'Reject' }).at(-1)!);
  press();
  press();
  expect(onReject).not.toHaveBeenCalled();
  fireEvent.press(screen.getByText('Select reason'));
  fireEvent.press(screen.getByText('Too long'));
  press();
  expect(onReject.mock.calls).toEqual([[{ rejectionReason: 'Too long', text: null }]]);
  expect(texts()).toEqual(['Reject']);
});

it('what has changed behind another page is read before a decision counts, with keys too, once somebody uses the app', () => {
  jest.useFakeTimers();
  const onApprove = jest.fn();
  const bar = (text: string, isInFront: boolean) =>
    wrap(
      <ApprovalActionbar
        value={post({ state: 'APPROVAL', permission: { canApprove: true }, content: { text } })}
        rejectionReasons={[]}
        onApprove={onApprove}
        onReject={() => {}}
        isInFront={isInFront}
      />,
    );
  const { rerender } = render(bar('Tea', true));
  const changeBehind = (text: string) => {
    rerender(bar(text, false));
    jest.advanceTimersByTime(10_000);
    rerender(bar(text, true));
    fireEvent.press(screen.getByText('Approve'));
  };
  changeBehind('Green tea');
  expect(onApprove).toHaveBeenCalledTimes(1);
  touch();
  changeBehind('Black tea');
  expect(onApprove).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(1_000);
  fireEvent.press(screen.getByText('Approve'));
  expect(onApprove).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});

it('the words of a rejection outlive the sheet that was closed over them, and wait until they are asked for', () => {
  drafts.enter('mio');
  drafts.open();
  draw(
    <ApprovalActionbar
      value={post({ state: 'APPROVAL', permission: { canApprove: true } })}
      draftId="p"
      rejectionReasons={[]}
      onApprove={() => {}}
      onReject={() => {}}
    />,
  );
  const comment = () => screen.queryByPlaceholderText('Add some extra info');
  const openSheet = () => fireEvent.press(screen.getAllByRole('button', { name: 'Reject' })[0]);
  openSheet();
  fireEvent.changeText(comment()!, 'Wait for the harvest.');
  act(() => screen.UNSAFE_getAllByType(BottomSheet)[0].props.ref.current.dismiss());
  expect(comment()).toBeNull();
  openSheet();
  expect(comment()?.props.defaultValue).toBe('Wait for the harvest.');
});
