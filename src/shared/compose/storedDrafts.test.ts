import type { ComposePageValueV1 } from '@/shared/records/composeValue';
import { addMediaToDraft } from './storedDrafts';

const read = (draft: string | undefined): ComposePageValueV1 => JSON.parse(draft!);

it('a picture that was up too late is in the draft, and with every network that follows', () => {
  const draft = JSON.stringify({
    composeFormGlobal: { text: 'Tea', medias: ['m1'] },
    composeFormSn: { facebook: { text: 'Tea', medias: ['m1'] }, threads: { text: 'Tea', medias: [] } },
  });
  const { composeFormGlobal, composeFormSn } = read(addMediaToDraft(draft, 'global', 'm2'));
  expect(composeFormGlobal).toMatchObject({ text: 'Tea', medias: ['m1', 'm2'] });
  expect([composeFormSn.facebook!.medias, composeFormSn.threads!.medias]).toEqual([['m1', 'm2'], []]);

  const own = read(addMediaToDraft(draft, 'threads', 'm2'));
  expect([own.composeFormGlobal.medias, own.composeFormSn.threads!.medias]).toEqual([['m1'], ['m2']]);
});

it('begins a draft where none was stored, and leaves a damaged one alone', () => {
  expect(read(addMediaToDraft('null', 'global', 'm')).composeFormGlobal.medias).toEqual(['m']);
  expect(addMediaToDraft('{"composeFormGl', 'global', 'm')).toBeUndefined();
});
