import { BulkUploadApiService, type BulkUploadForm } from './bulkUploadServices';
import { recordRequests } from './testing/recordRequests';

const UPLOAD: BulkUploadForm = {
  channelId: 'c1',
  isDraft: false,
  shorten: false,
  shortenDomain: 'd.example',
  scheduler: 'SCHEDULED',
  category: 7,
  approval: { type: 'NONE', users: ['u1'], workflow: 'w1' },
};

const send = async (upload: BulkUploadForm) => {
  const { sent } = await recordRequests(BulkUploadApiService, (service) => service.upload(upload));
  return [...(sent[0].body as FormData).entries()].map(([name, value]) => `${name}=${value}`);
};

it('uploads many posts with only those settings that count', async () => {
  expect(await send(UPLOAD)).toEqual([
    'channelId=c1',
    'isDraft=false',
    'shorten=false',
    'scheduler[type]=SCHEDULED',
    'approval[type]=NONE',
  ]);
  const file = { uri: 'file:///posts.csv', fileName: 'posts.csv', type: 'text/csv' };
  const approval = { type: 'USERS' as const, users: ['u1', 'u2'], workflow: 'w1' };
  const fields = await send({
    ...UPLOAD,
    file,
    shorten: true,
    timezone: 'UTC',
    scheduler: 'CATEGORY',
    approval,
  });
  expect(fields[0]).toMatch(/^bundle=/);
  expect(fields.slice(1)).toEqual([
    'channelId=c1',
    'isDraft=false',
    'shorten=true',
    'scheduler[type]=CATEGORY',
    'shortenDomain=d.example',
    'timezone=UTC',
    'scheduler[category]=7',
    'approval[type]=USERS',
    'approval[users][]=u1',
    'approval[users][]=u2',
  ]);
});

it('confirms drafts as drafts', async () => {
  const posts = [{ text: 'a', draft: true }, { isDraft: true }];
  const { sent } = await recordRequests(BulkUploadApiService, (s) => s.uploadConfirm({ bulk: 'b1', posts }));
  expect(sent[0].body).toEqual({ bulk: 'b1', posts: [{ text: 'a', isDraft: true }, {}] });
  expect(posts[0]).toEqual({ text: 'a', draft: true });
});
