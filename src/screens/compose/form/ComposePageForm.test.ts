/*
 * Exercises ComposePageForm without rendering anything: which networks follow the text and media
 * written for all, and what counts as a change by the member. The first tests write through set,
 * merge and addMedia and read single networks back. The later ones compare the current value with
 * the opened one through isChanged, where open sets a new starting point and a set inside fillIn
 * moves the starting point along.
 */
import { fillIn } from '@/shared/compose/fillIn';
import { ComposePageForm } from './ComposePageForm';

it('takes from a tab only what was changed there: the others have gone on meanwhile', () => {
  const form = new ComposePageForm();
  // Kept from before the next write, as a hidden tab would hold it: its text is out of date by the
  // time it is merged. Only medias differ between shown and changed, so the old text is not
  // written back.
  const shown = form.get('composeFormSn.facebook');
  form.set('composeFormGlobal', { ...form.get('composeFormGlobal'), text: 'Tea is ready' });
  // A picture has come up in a tab that nobody looks at.
  form.merge('composeFormSn.facebook', shown, { ...shown, medias: ['m1'] });
  expect(form.get('composeFormSn.facebook')).toMatchObject({ text: 'Tea is ready', medias: ['m1'] });
  expect(form.get('composeFormSn.twitter')).toMatchObject({ text: 'Tea is ready', medias: [] });
});

it('a network keeps its own words while the text for all is corrected, also when both are the same for a letter', () => {
  const form = new ComposePageForm();
  // The first comment changes together with the text, so both have to follow, or stay, by the same
  // rule.
  const write = (field: 'composeFormGlobal' | 'composeFormSn.twitter', text: string) =>
    form.merge(field, form.get(field), { ...form.get(field), text, fComment: { text: `${text} Ask us` } });
  const textsOf = (network: string) => {
    const { text, fComment } = form.value.composeFormSn[network]!;
    return [text, fComment?.text];
  };
  write('composeFormGlobal', 'Tea is on. Come');
  write('composeFormSn.twitter', 'Tea is on.');
  // From here the form remembers the values as they were on entering, when twitter already
  // differed from the text for all.
  form.enterField();
  // At "Tea is on." both texts are equal for a moment. Judged by that moment alone, twitter would
  // seem to follow and would take the "H" typed next.
  for (const text of ['Tea is on. C', 'Tea is on.', 'Tea is on. H', 'Tea is on. Hurry', 'Tea is on.'])
    write('composeFormGlobal', text);
  expect(textsOf('twitter')).toEqual(['Tea is on.', 'Tea is on. Ask us']);
  write('composeFormGlobal', 'Tea is on. Hurry');
  expect(textsOf('twitter')).toEqual(['Tea is on.', 'Tea is on. Ask us']);
  expect(textsOf('facebook')).toEqual(['Tea is on. Hurry', 'Tea is on. Hurry Ask us']);

  write('composeFormGlobal', 'Tea is on.');
  // Leaving and entering again takes a new snapshot, now with equal texts, so twitter follows the
  // next correction.
  form.leaveField();
  form.enterField();
  write('composeFormGlobal', 'Tea is on!');
  expect(textsOf('twitter')).toEqual(['Tea is on!', 'Tea is on! Ask us']);
});

it('a picture for all comes to each network that followed when it was picked, where it was put since', () => {
  const form = new ComposePageForm();
  const arrange = (field: 'composeFormSn.facebook' | 'composeFormSn.threads', medias: string[]) =>
    form.merge(field, form.get(field), { ...form.get(field), medias });
  const mediasOf = (network: string) => form.value.composeFormSn[network]?.medias;
  // With a picture of its own, facebook no longer follows and gets none of the three below.
  arrange('composeFormSn.facebook', ['own']);
  for (const id of ['upload:1', 'upload:2', 'm3']) form.addMedia('composeFormGlobal', id);
  form.fillPlace('upload:2', 'm2');
  // Threads has the same three pictures in another order, so filling a place must replace the id
  // where it stands and not append it.
  arrange('composeFormSn.threads', ['m3', 'upload:1', 'm2']);
  // A tab shows a change a moment later.
  const shown = form.get('composeFormGlobal');
  form.fillPlace('upload:1', 'm1');
  // The merged copy still lists upload:1, but only its title differs from what was shown, so m1
  // stays in place.
  form.merge('composeFormGlobal', shown, { ...shown, title: 'Kettles' });
  expect(form.get('composeFormGlobal').medias).toEqual(['m1', 'm2', 'm3']);
  expect(['facebook', 'threads', 'twitter'].map(mediasOf)).toEqual([
    ['own'],
    ['m3', 'm1', 'm2'],
    ['m1', 'm2', 'm3'],
  ]);
});

it('counts the words of a member as a change, and not what the service adds', () => {
  const form = new ComposePageForm();
  // Cards change the value but not the opened one, so the comparison itself has to overlook them.
  form.setLinkCards({ facebook: [{ socialProfileId: 'c1', linkSettings: { title: 'T' }, baseline: null }] });
  expect(form.isChanged).toBe(false);
  // What was written and taken away again leaves only what a form fills in.
  form.set('composeFormSn.facebook', { ...form.get('composeFormSn.facebook'), fComment: { text: '' } });
  expect(form.isChanged).toBe(false);
  const plannedFor = (scheduled: string) => ({ scheduler: { type: 'SCHEDULED' as const, scheduled } });
  form.open({ ...form.value, schedulerExtras: plannedFor('2030-04-05T09:30:00Z') });
  // The same instant, only written with milliseconds.
  form.set('schedulerExtras', plannedFor('2030-04-05T09:30:00.000Z'));
  expect(form.isChanged).toBe(false);
  form.set('visibility', { visibleToAll: true, userOrGroupIds: null });
  expect(form.isChanged).toBe(false);
  // Limiting the post counts even while nobody is picked yet.
  form.set('visibility', { visibleToAll: false, userOrGroupIds: [] });
  expect(form.isChanged).toBe(true);
});

it('counts no choice that a form makes by itself, and yet what the member has chosen beside it', () => {
  const form = new ComposePageForm();
  const category = { id: '1', name: 'Food & drink' };
  fillIn(() => form.set('youTubeExtras', { category, embeddable: true }));
  expect(form.isChanged).toBe(false);
  form.set('youTubeExtras', { category, embeddable: true, youTubeTags: ['tea'] });
  // Only the category is new in this step, so only that passes into the opened value. The tags
  // still differ from it, and the member's change stays visible.
  fillIn(() => form.set('youTubeExtras', { category: null, embeddable: true, youTubeTags: ['tea'] }));
  expect(form.isChanged).toBe(true);

  const first = { scheduler: { type: 'CATEGORY' as const, category: 'k1' } };
  // Its category was deleted since.
  form.open({ ...form.value, schedulerExtras: { scheduler: { type: 'CATEGORY' } } });
  // The opened value was of this type already and takes over k1 as well, so nothing differs.
  fillIn(() => form.set('schedulerExtras', first));
  expect(form.isChanged).toBe(false);
  form.open({ ...form.value, schedulerExtras: { scheduler: { type: 'NOW' } } });
  form.set('schedulerExtras', { scheduler: { type: 'CATEGORY' } });
  // Here the member chose the type: the opened value began as NOW, and filling in the category
  // does not hide that choice.
  fillIn(() => form.set('schedulerExtras', first));
  expect(form.isChanged).toBe(true);
});
