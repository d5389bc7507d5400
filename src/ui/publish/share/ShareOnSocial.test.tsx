import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { setStringAsync } from 'expo-clipboard';
import { EMPTY, type Observable, of, Subject, throwError } from 'rxjs';
import {
  InstagramShareContextProvider,
  MediaDownloadContextProvider,
  TikTokShareContextProvider,
} from '@/core/bridges/externalShare';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { showAlert } from '@/platform/alert';
import { MessagingUserPermissionStatus } from '@/platform/permissions/MessagingUserPermissionStatus';
import type { Attachment } from '@/shared/records/attachment';
import type { PublishPost } from '@/shared/records/publishPost';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { InstagramShareButtons } from './InstagramShareButtons';
import { ShareOnSocial } from './ShareOnSocial';

jest.mock('@/platform/alert', () => ({ showAlert: jest.fn() }));
jest.mock('expo-clipboard', () => ({ setStringAsync: jest.fn(async () => true) }));

const LABEL = 'Share';
const PHOTO: Attachment = { type: 'photo', media: { imageSrc: 'https://a/1.jpg' } };

const open = (uploadToDraft: boolean, downloadMedia: () => Observable<string[]>) => {
  const shareOnTikTok = jest.fn();
  const download = jest.fn(downloadMedia);
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <MediaDownloadContextProvider
          requestUserPermission={() => of(MessagingUserPermissionStatus.AUTHORIZED)}
          downloadMedia={download}
        >
          <TikTokShareContextProvider isTikTokAppInstalled={() => of(true)} shareOnTikTok={shareOnTikTok}>
            <ShareOnSocial socialNetwork="tiktok" attachments={[PHOTO]} uploadToDraft={uploadToDraft}>
              {LABEL}
            </ShareOnSocial>
          </TikTokShareContextProvider>
        </MediaDownloadContextProvider>
      </PaperProviderWrapper>
    </TranslateMessageProvider>,
  );
  return { shareOnTikTok, download };
};
const press = () => act(async () => fireEvent.press(screen.getByText(LABEL)));

beforeEach(() => jest.mocked(showAlert).mockClear());

it('a post that waits as a draft in the other app needs nothing but a reminder', async () => {
  const { shareOnTikTok, download } = open(true, () => of([]));
  await press();
  const [{ message, buttons = [] }] = jest.mocked(showAlert).mock.calls[0];
  expect(message).toMatch(/^• Make sure .+\n• The post is saved as Draft/);
  await act(async () => buttons[0].onPress?.());
  expect([shareOnTikTok.mock.calls.length, download.mock.calls.length]).toEqual([1, 0]);
});

it('is under way once, however often the button is pressed', async () => {
  const saved$ = new Subject<string[]>();
  const { download } = open(false, () => saved$);
  const button = screen.getByText(LABEL);
  await act(async () => {
    fireEvent.press(button);
    fireEvent.press(button);
  });
  expect(download).toHaveBeenCalledTimes(1);
  expect(screen.queryByText(LABEL)).toBeNull();
  await act(async () => saved$.complete());
  expect(screen.getByText(LABEL)).toBeTruthy();
});

it.each([
  ['ends without a result', () => EMPTY],
  ['saves nothing', () => of([])],
  ['fails as a whole', () => throwError(() => new Error('offline'))],
])('says so when the download %s', async (_how, downloadMedia) => {
  const { shareOnTikTok } = open(false, downloadMedia);
  await press();
  expect(screen.getByText(/^An error occured/)).toBeTruthy();
  expect([shareOnTikTok.mock.calls.length, jest.mocked(showAlert).mock.calls.length]).toEqual([0, 0]);
});

it.each<[string, PublishPost, string[]]>([
  ['the caption', { id: 'p', type: 'post', content: { text: 'Tea' } }, ['Tea']],
  ['nothing of the post before', { id: 'p', type: 'post' }, ['']],
  ['a copied note', { id: 'p', type: 'stories' }, []],
])('the clipboard holds %s for the other app', async (_what, { content, ...post }, copied) => {
  jest.mocked(setStringAsync).mockClear();
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <MediaDownloadContextProvider
          requestUserPermission={() => of(MessagingUserPermissionStatus.AUTHORIZED)}
          downloadMedia={() => of(['file://1.jpg'])}
        >
          <InstagramShareContextProvider isInstagramAppInstalled={() => of(true)} shareOnInstagram={() => {}}>
            <InstagramShareButtons value={{ ...post, content: { ...content, attachments: [PHOTO] } }} />
          </InstagramShareContextProvider>
        </MediaDownloadContextProvider>
      </PaperProviderWrapper>
    </TranslateMessageProvider>,
  );
  await act(async () => fireEvent.press(screen.getByText('Feed')));
  expect(jest.mocked(setStringAsync).mock.calls.flat()).toEqual(copied);
});
