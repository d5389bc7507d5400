import { firstValueFrom, of, throwError } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import type { ComposePostBody, PublishPost } from '@/shared/records/publishPost';
import { ChangedByOthers, createPostChange } from './changePost';

const postOf = (text: string) => ({ id: 'p', state: 'SCHEDULED', content: { text } }) as PublishPost;
const bodyOf = (text: string) => ({ channelId: 'c', content: { text } }) as ComposePostBody;

/** A service that holds one post, and the member who has opened it. */
const open = () => {
  const service = { text: 'Tea at 5', isOffline: false, answers: [] as (number | undefined)[] };
  const change = createPostChange(
    {
      publishPostApi: {
        fetchItem: () => (service.isOffline ? throwError(() => new ApiError({})) : of(postOf(service.text))),
      },
      composePostApi: {
        update: (_id, { content }) => {
          const isAnswered = service.answers.length === 0;
          const httpStatusCode = service.answers.shift();
          if (!httpStatusCode) service.text = content?.text ?? '';
          return isAnswered
            ? of(postOf(service.text))
            : throwError(() => Object.assign(new ApiError({}), { httpStatusCode }));
        },
      },
    },
    postOf(service.text),
  );
  const save = (text: string, isMeant?: boolean) =>
    firstValueFrom(change(bodyOf(text), isMeant)).then(
      () => service.text,
      (error) => error,
    );
  return { service, save };
};

it('a colleague’s correction is replaced only by whoever means to', async () => {
  const { service, save } = open();
  service.text = 'Tea at 6';
  expect(await save('Tea at 5!')).toBeInstanceOf(ChangedByOthers);
  expect(service.text).toBe('Tea at 6');
  expect(await save('Tea at 5!', true)).toBe('Tea at 5!');
});

it('nobody is asked about their own change, whose answer was lost', async () => {
  const { service, save } = open();
  service.answers.push(undefined, 422);
  for (const text of ['Tea!', 'Tea? No.']) expect(await save(text)).toBeInstanceOf(ApiError);
  expect(await save('Tea!!')).toBe('Tea!!');
});

it('a refused change says nothing about what colleagues do after it', async () => {
  const { service, save } = open();
  service.answers.push(422);
  await save('Tea!');
  service.text = 'Tea at 6';
  expect(await save('Tea!')).toBeInstanceOf(ChangedByOthers);
});

it('whoever cannot look saves all the same', async () => {
  const { service, save } = open();
  service.isOffline = true;
  expect(await save('Tea!')).toBe('Tea!');
});
