import { fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { Avatar } from './Avatar';
import { Button } from './buttons/Button';
import { useSnackbarV2 } from './feedback/useSnackbar';
import { PageIcon } from './icon/PageIcon';
import { TlWebIcon } from './icon/TlWebIcon';
import { DrawerItem } from './page/DrawerItem';
import { QuietDecoration } from './QuietDecoration';
import { TextInput } from './textInput/TextInput';
import { PaperProviderWrapper } from './theme/PaperProviderWrapper';

let mockFontScale = 1;
jest.mock('@/platform/fontScale', () => ({ useFontScale: () => mockFontScale }));

const show = (element: ReactElement, dark = false) =>
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={dark}>{element}</PaperProviderWrapper>
    </TranslateMessageProvider>,
  );

it.each([
  ['grows with the text', 1.2, { size: 20 }, 24],
  ['shrinks with it', 0.85, { size: 20 }, 17],
  ['stops at the cap', 3, { size: 24 }, 36],
  ['stays in a fixed frame', 1.5, { size: 24, allowFontScaling: false }, 24],
])('a glyph %s', (_why, fontScale, props, size) => {
  mockFontScale = fontScale;
  show(<TlWebIcon testID="glyph" name="tag" {...props} />);
  const { style } = screen.getByTestId('glyph', { includeHiddenElements: true }).props;
  expect(StyleSheet.flatten(style)).toMatchObject({ fontSize: size });
  mockFontScale = 1;
});

it('screen readers read initials that stand alone, and on a page of the app only the name beside them', () => {
  const initials = <Avatar text="Alpha Beta" />;
  show(initials);
  expect(screen.getByText('AB')).toBeTruthy();
  screen.unmount();
  show(<QuietDecoration>{initials}</QuietDecoration>);
  expect(screen.queryByText('AB')).toBeNull();
});

it('an avatar falls back to initials and tries a new picture', () => {
  const onError = jest.fn();
  const picture = 'https://example.com/a.png';
  show(<Avatar accessibilityLabel="Alpha" text="Alpha Beta" imgSrc={picture} onError={onError} />);
  expect(screen.queryByText('AB')).toBeNull();
  fireEvent(screen.UNSAFE_getByType(Image), 'error', { error: 'gone' });
  expect(screen.getByText('AB')).toBeTruthy();
  expect(onError).toHaveBeenCalledTimes(1);
});

it.each([
  [7, 1],
  [0, 0],
])('a drawer row with the badge %s shows %s number', (badge, count) => {
  show(<DrawerItem label="Inbox" badge={badge} />);
  expect(screen.queryAllByText(/^\d+$/)).toHaveLength(count);
});

it.each([
  ['light', false],
  ['dark', true],
])('a served icon comes in the artwork of the %s theme', (mode, dark) => {
  show(<PageIcon icon={{ type: 'icon', icon: { icon: 'tag', color: 'gray' } }} />, dark);
  const { source } = screen.UNSAFE_getByType(Image).props;
  expect(String(source)).toMatch(new RegExp(`/icons/tag_gray\\.svg\\?mode=${mode}$`));
});

it('a field shows the message of its error, and nothing without the line', () => {
  const field = { fieldError: { type: 'required' }, fieldErrorMessages: { required: 'Needed' } };
  show(<TextInput label="Name" {...field} />);
  expect(screen.getByText('Needed')).toBeTruthy();
  screen.unmount();
  show(<TextInput label="Name" {...field} hideError />);
  expect(screen.queryByText('Needed')).toBeNull();
});

const Messages = () => {
  const [snackbar, showText] = useSnackbarV2();
  return (
    <>
      <Button onPress={() => showText('Sent')}>Send</Button>
      <Button onPress={() => showText(false)}>Hide</Button>
      {snackbar}
    </>
  );
};

it('a snackbar is hidden by the screen that showed it', () => {
  show(<Messages />);
  fireEvent.press(screen.getByText('Send'));
  expect(screen.getByText('Sent')).toBeTruthy();
  fireEvent.press(screen.getByText('Hide'));
  expect(screen.queryByText('Sent')).toBeNull();
});
