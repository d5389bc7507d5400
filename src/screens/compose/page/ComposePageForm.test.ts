import { fillIn } from '@/shared/compose/fillIn';
import { ComposePageForm } from './ComposePageForm';

it('takes from a tab only what was changed there: the others have gone on meanwhile', () => {
  const form = new ComposePageForm();
  const shown = form.get('composeFormSn.facebook');
  form.set('composeFormGlobal', { ...form.get('composeFormGlobal'), text: 'Tea is ready' });
  // A picture has come up in a tab that nobody looks at.
  form.merge('composeFormSn.facebook', shown, { ...shown, medias: ['m1'] });
  expect(form.get('composeFormSn.facebook')).toMatchObject({ text: 'Tea is ready', medias: ['m1'] });
  expect(form.get('composeFormSn.twitter')).toMatchObject({ text: 'Tea is ready', medias: [] });
});

it('counts the words of a member as a change, and not what the service adds', () => {
  const form = new ComposePageForm();
  form.setLinkCards({ facebook: [{ socialProfileId: 'c1', linkSettings: { title: 'T' }, baseline: null }] });
  expect(form.isChanged).toBe(false);
  const text = 'See x.org today';
  // The form takes it from the text as soon as it is shown.
  form.open({ ...form.value, composeFormGlobal: { text, formattedText: text, link: null } });
  form.set('composeFormGlobal', { text, link: 'x.org' });
  expect(form.isChanged).toBe(false);
  const plannedFor = (scheduled: string) => ({ scheduler: { type: 'SCHEDULED' as const, scheduled } });
  form.open({ ...form.value, schedulerExtras: plannedFor('2030-04-05T09:30:00Z') });
  form.set('schedulerExtras', plannedFor('2030-04-05T09:30:00.000Z'));
  expect(form.isChanged).toBe(false);
  form.set('name', 'Spring');
  expect(form.isChanged).toBe(true);
});

it('counts no choice that a form makes by itself, and yet what the member has chosen beside it', () => {
  const form = new ComposePageForm();
  const category = { id: '1', name: 'Food & drink' };
  fillIn(() => form.set('youTubeExtras', { category, embeddable: true }));
  expect(form.isChanged).toBe(false);
  form.set('youTubeExtras', { category, embeddable: true, youTubeTags: ['tea'] });
  fillIn(() => form.set('youTubeExtras', { category: null, embeddable: true, youTubeTags: ['tea'] }));
  expect(form.isChanged).toBe(true);

  const first = { scheduler: { type: 'CATEGORY' as const, category: 'k1' } };
  // Its category was deleted since.
  form.open({ ...form.value, schedulerExtras: { scheduler: { type: 'CATEGORY' } } });
  fillIn(() => form.set('schedulerExtras', first));
  expect(form.isChanged).toBe(false);
  form.open({ ...form.value, schedulerExtras: { scheduler: { type: 'NOW' } } });
  form.set('schedulerExtras', { scheduler: { type: 'CATEGORY' } });
  fillIn(() => form.set('schedulerExtras', first));
  expect(form.isChanged).toBe(true);
});
