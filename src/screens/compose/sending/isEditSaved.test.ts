import { firstValueFrom, of } from 'rxjs';
import { getComposeStartValue } from '@/shared/compose/startValue';
import type { PublishPost } from '@/shared/records/publishPost';
import { isEditSaved } from './isEditSaved';

const postOf = (text: string): PublishPost => ({
  id: 'p',
  type: 'post',
  channel: { id: 'c', network: 'facebook' } as PublishPost['channel'],
  content: { text },
});

it.each([
  ['Tea!', true],
  ['Tea', false],
])('the app ended after "Tea!" was sent, and the post reads "%s"', async (text, isSaved) => {
  const post = postOf('Tea');
  const { value: opened } = getComposeStartValue({ mode: 'postId', value: post });
  const draft = JSON.stringify(opened).replaceAll('"Tea"', '"Tea!"');
  const publishPostApi = { fetchItem: () => of(postOf(text)) };
  expect(await firstValueFrom(isEditSaved({ publishPostApi }, { post, opened, draft }))).toBe(isSaved);
});
