import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Subject } from 'rxjs';
import { drafts } from '@/core/drafts/drafts';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { PrivateReplyAction } from './PrivateReplyAction';

jest.mock('@/ui/shared/sheet/BottomSheet');

const show = (props: Partial<ComponentProps<typeof PrivateReplyAction>>) => {
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <PrivateReplyAction socialNetwork="facebook" macros={[]} onReply={() => {}} {...props} />
      </PaperProviderWrapper>
    </TranslateMessageProvider>,
  );
  fireEvent.press(screen.getByText('Reply Privately'));
};

it('a host that keeps no drafts can send private replies too, and none is kept where another row could find it', () => {
  const onReply = jest.fn();
  const keep = jest.spyOn(drafts, 'of');
  show({ onReply });
  fireEvent.changeText(screen.getByPlaceholderText(/./), 'We are open.');
  fireEvent.press(screen.getByText('Send'));
  expect(onReply).toHaveBeenCalledWith({ text: 'We are open.' });
  expect(keep).not.toHaveBeenCalled();
});

it('nothing is added to a private reply that is on its way: it would be there to be sent again', () => {
  jest.useFakeTimers();
  drafts.enter('mio');
  drafts.open();
  const draft = drafts.of('m', 'privateReply');
  draft.write({ text: 'We are open.' });
  const answer$ = new Subject<void>();
  draft.deliver('We are open.', answer$);
  show({ messageId: 'm', macros: [{ id: 'thanks', name: 'Thanks', body: 'Thank you!' } as never] });
  fireEvent.press(screen.getByLabelText('Macros'));
  fireEvent.press(screen.getByText('Thanks'));
  act(() => answer$.next());
  expect(draft.value?.text).toBe('');
  jest.useRealTimers();
});

it('a private reply can be begun while the device still looks for an earlier one', () => {
  show({ messageId: 'slow' });
  fireEvent.changeText(screen.getByPlaceholderText(/./), 'We are');
  expect(drafts.of('slow', 'privateReply').value).toEqual({ text: 'We are' });
});
