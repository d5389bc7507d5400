import { fireEvent, render, screen } from '@testing-library/react-native';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { MediaUploadQueueItem } from '@/shared/utils/media/MediaUploadQueueItem';
import { UNSEEN_MS } from '../aimedPress';
import { finger, touch } from '../testing/touch';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { Item } from './Item';

it('whoever taps twice to take out a picture keeps the next one, which moves under the finger', () => {
  jest.useFakeTimers();
  const [first, second] = ['a', 'b'].map((name) => {
    const asset = { fileName: name, uri: `file:///${name}`, type: 'image/jpeg' };
    const item = new MediaUploadQueueItem({ asset, mediaType: 'photo' });
    item.uploading = true;
    return item;
  });
  const onCancel = jest.fn();
  const tile = (value: MediaUploadQueueItem) => (
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <Item key={value.nextId} value={value} onRetry={jest.fn()} onCancel={onCancel} />
      </PaperProviderWrapper>
    </TranslateMessageProvider>
  );
  const tap = () => fireEvent.press(screen.getByRole('button', { name: 'Cancel' }), finger(350, 80));
  const { rerender } = render(tile(first));
  touch();
  jest.advanceTimersByTime(UNSEEN_MS);
  tap();
  rerender(tile(second));
  tap();
  expect(onCancel).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(UNSEEN_MS);
  tap();
  expect(onCancel).toHaveBeenLastCalledWith(second);
  jest.useRealTimers();
});
