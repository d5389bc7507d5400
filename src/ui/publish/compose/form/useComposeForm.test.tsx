import { act, renderHook } from '@testing-library/react-native';
import { useState } from 'react';
import type { ComposeFormValue } from '@/shared/records/composeValue';
import { type ComposeFormContext, useComposeForm } from './useComposeForm';

const POLL = { poll: { options: ['Sencha', 'Hojicha'] } };

/** A form whose owner hands back what it reports. */
const render = (first: ComposeFormValue, context: ComposeFormContext = {}) => {
  const { result, rerender } = renderHook(
    (now: ComposeFormContext) => {
      const [value, onChange] = useState(first);
      return { value, ...useComposeForm({ value, onChange }, now) };
    },
    { initialProps: context },
  );
  const write = (text: string) =>
    act(() => result.current.form.setValue('postText', { text, textEntities: [] }));
  return { result, rerender, write };
};

const text = 'Read example.com/a and example.org';

it.each<[string, ComposeFormValue, ComposeFormContext, string | null | undefined, object]>([
  [
    'a link takes the place of media',
    { text },
    { socialNetwork: 'facebook' },
    'example.com/a',
    { showPostMedia: false },
  ],
  [
    'but not on Instagram',
    { text },
    { socialNetwork: 'instagram' },
    'example.com/a',
    { showPostMedia: true },
  ],
  [
    'a pin with a link in its text can be given its picture',
    { text },
    { socialNetwork: 'pinterest' },
    'example.com/a',
    { showPostMedia: true, showLinkExtras: true },
  ],
  [
    'and so can a post for all networks, if each of them needs one',
    { text },
    { networks: ['pinterest', 'instagram'] },
    'example.com/a',
    { showPostMedia: true },
  ],
  [
    'but not if one would rather have the link',
    { text },
    { networks: ['pinterest', 'facebook'] },
    'example.com/a',
    { showPostMedia: false },
  ],
  [
    'Google shows both',
    { text, medias: ['m'] },
    { socialNetwork: 'gmb' },
    'example.com/a',
    { showPostMedia: true },
  ],
  ['elsewhere media keep links out', { text, medias: ['m'] }, {}, undefined, { showLinkExtras: true }],
  [
    'nor does one come between a picture and its post',
    { text },
    { isUploading: true },
    undefined,
    { showPostMedia: true },
  ],
  [
    'a poll leaves room for neither',
    { text },
    { socialNetwork: 'twitter', twitterExtras: POLL },
    undefined,
    { showPostMedia: false, twitterHasInnerAttachment: true, showText: true },
  ],
  [
    'a shared post has no text of its own',
    {},
    { twitterExtras: { retweetTweet: {} as never } },
    undefined,
    { showText: false },
  ],
  ['an e-mail address is no link', { text: 'tea@example.com' }, {}, undefined, { showLinkExtras: false }],
  [
    'no comment where comments are off',
    {},
    { socialNetwork: 'instagram', instagramExtras: { disableComments: true } },
    undefined,
    { canShowFirstComment: false },
  ],
])('%s', (_why, value, context, link, flags) => {
  const { result } = render(value, context);
  expect(result.current.value.link ?? undefined).toBe(link);
  expect(result.current.flags).toMatchObject(flags);
});

it('a link that was removed comes back only with another address in the text', () => {
  const { result, write } = render({ text: 'See example.com' });
  const link = () => result.current.value.link;
  act(() => result.current.form.setValue('linkExtras.link', null));
  write('See example.com now');
  expect(link()).toBeNull();
  write('See example.com or example.org');
  expect(link()).toBe('example.com');
});

it('a link that waited for a picture is taken when the picture is called off', () => {
  const { result, rerender } = render({ text: 'See example.com' }, { isUploading: true });
  expect(result.current.value.link).toBeFalsy();
  rerender({ isUploading: false });
  expect(result.current.value.link).toBe('example.com');
});
