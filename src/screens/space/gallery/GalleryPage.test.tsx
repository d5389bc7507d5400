import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { GalleryPage } from './GalleryPage';

it('shows pictures and films, and closes', () => {
  const media = [
    { type: 'photo', title: 'A cup of tea', media: { source: 'https://cdn.example/tea.jpg' } },
    { type: 'video', media: { source: 'https://cdn.example/tea.mp4' } },
  ];
  const goBack = jest.fn();
  const props = { navigation: { goBack }, route: { params: { media } } };
  render(<GalleryPage {...(props as unknown as ComponentProps<typeof GalleryPage>)} />, {
    wrapper: ({ children }) => <PaperProviderWrapper dark={false}>{children}</PaperProviderWrapper>,
  });
  screen.getByLabelText('A cup of tea');
  expect(screen.UNSAFE_getAllByType('VideoView' as never)).toHaveLength(1);
  fireEvent.press(screen.getByLabelText('Close'));
  expect(goBack).toHaveBeenCalledTimes(1);
});
