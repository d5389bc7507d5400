import { act, renderHook } from '@testing-library/react-native';
import type { ComposeInitializerValue } from '@/shared/compose/initialForm';
import { getComposeStartValue } from '@/shared/compose/startValue';
import type { PublishPost } from '@/shared/records/publishPost';
import { useComposeForm } from '@/ui/publish/compose/form/useComposeForm';
import { ComposePageForm, networkFormOf } from './ComposePageForm';
import { useFormValue } from './useComposeField';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true }));
jest.mock('@/shared/utils/afterDrawing', () => ({ drawn$: jest.requireActual('rxjs').of(undefined) }));

type Network = 'facebook' | 'gmb';
const text = 'Tea at example.com';

/** A composer, whose tabs are shown one after the other. */
const open = (initializer: ComposeInitializerValue) => {
  const page = new ComposePageForm();
  const show = (socialNetwork?: Network) => {
    const field = socialNetwork ? networkFormOf(socialNetwork) : 'composeFormGlobal';
    const { result } = renderHook(() => {
      const value = useFormValue(page, field);
      return useComposeForm(
        { value, onChange: (next) => page.merge(field, value ?? {}, next) },
        { socialNetwork, keepsRemovedLinks: true },
      );
    });
    const set = (name: 'postText' | 'linkExtras.link', value: unknown) =>
      act(() => result.current.form.setValue(name, value as never));
    return {
      write: (words: string) => set('postText', { text: words, textEntities: [] }),
      removeLink: () => set('linkExtras.link', null),
    };
  };
  const all = show();
  act(() => page.open(getComposeStartValue(initializer).value));
  const linkOf = (network: Network) => page.get(networkFormOf(network))?.link ?? null;
  return { page, all, show, linkOf };
};
const openDraft = ({ value }: ComposePageForm) =>
  open({ mode: 'composeValueV2', value: JSON.parse(JSON.stringify(value)) });

it('a link that was removed for all networks stays away from the tab of each, also in the draft of tomorrow', () => {
  const today = open({ mode: 'composeValueV2', value: null });
  today.all.write(text);
  expect(today.linkOf('facebook')).toBe('example.com');
  today.all.removeLink();
  today.show('facebook');
  const tomorrow = openDraft(today.page);
  tomorrow.show('facebook');
  expect([today, tomorrow].map(({ linkOf }) => linkOf('facebook'))).toEqual([null, null]);
  expect(tomorrow.page.isChanged).toBe(false);
});

it('a link that was removed for one network stays away while the text for all goes on', () => {
  const { all, show, linkOf } = open({ mode: 'composeValueV2', value: null });
  all.write(text);
  show('facebook').removeLink();
  all.write(`${text} or example.org`);
  expect([linkOf('facebook'), linkOf('gmb')]).toEqual([null, 'example.com']);
});

it.each(['postId', 'duplicatePost'] as const)(
  'a stored post without a link is opened without one (%s)',
  (mode) => {
    const post = { id: 'p', type: 'post', channel: { id: 'c', network: 'facebook' }, content: { text } };
    const { page, show, linkOf } = open({ mode, value: post as PublishPost });
    show('facebook');
    expect([linkOf('facebook'), page.isChanged]).toEqual([null, false]);
  },
);

it('a new text brings its link, and on Google also beside a picture, until it is removed there', () => {
  const today = open({ mode: 'assetId', value: [{ id: 'a', type: 'status', text }] });
  expect([today.linkOf('facebook'), today.page.isChanged]).toEqual(['example.com', false]);

  const pictured = open({ mode: 'composeValueV2', value: null });
  act(() => pictured.page.addMedia('composeFormGlobal', 'm1'));
  pictured.all.write(text);
  const google = openDraft(pictured.page);
  const tab = google.show('gmb');
  expect([google.linkOf('facebook'), google.linkOf('gmb')]).toEqual([null, 'example.com']);
  tab.removeLink();
  google.show('gmb');
  expect(google.linkOf('gmb')).toBeNull();
});

it('a link that only a picture has kept away comes when the picture is gone', () => {
  const { page, show, linkOf } = open({ mode: 'composeValueV2', value: null });
  act(() => page.addMedia('composeFormGlobal', 'm1'));
  show('facebook').write(text);
  expect(linkOf('facebook')).toBeNull();
  act(() => page.takeOutMedias(['m1']));
  show('facebook');
  expect(linkOf('facebook')).toBe('example.com');
});
