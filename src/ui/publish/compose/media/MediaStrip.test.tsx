import { fireEvent, render, screen } from '@testing-library/react-native';
import type { MediaEntity } from '@/shared/records/media';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { MediaStrip } from './MediaStrip';

jest.mock('@/ui/shared/sheet/BottomSheet');

it('each tile acts on its own picture, also where the same one stands twice', () => {
  const onRemove = jest.fn();
  const tea = { id: 'tea', type: 'photo' } as unknown as MediaEntity;
  const change = { onMove: () => {}, onRemove, onItemChange: () => {} };
  render(<MediaStrip value={[tea, tea]} spaceId="s" {...change} />, {
    wrapper: ({ children }) => <PaperProviderWrapper dark={false}>{children}</PaperProviderWrapper>,
  });
  fireEvent.press(screen.getAllByLabelText('Media options')[1]!);
  fireEvent.press(screen.getByText('Delete'));
  expect(onRemove.mock.calls).toEqual([['tea 1']]);
});
