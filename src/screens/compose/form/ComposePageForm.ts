import { debounceTime, Subject, share, switchMap } from 'rxjs';
import { changeComposePage, isUntouched, withMedias } from '@/shared/compose/composePage';
import { isFillingIn } from '@/shared/compose/fillIn';
import { COMPOSE_V1_INITIAL_VALUE } from '@/shared/compose/initialValues';
import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { ComposeFormValue, ComposePageValueV1 } from '@/shared/records/composeValue';
import { drawn$ } from '@/shared/utils/afterDrawing';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { differenceOf, withNews } from '@/shared/utils/withNews';

export type NetworkForm = `composeFormSn.${SocialNetwork}`;
export type ComposePageField = keyof ComposePageValueV1 | NetworkForm;

export type ComposePageFieldValue<Field extends ComposePageField> = Field extends keyof ComposePageValueV1
  ? ComposePageValueV1[Field]
  : ComposeFormValue;

export const networkFormOf = (network: SocialNetwork): NetworkForm => `composeFormSn.${network}`;

const networkOf = (field: ComposePageField) => field.split('.')[1];

/** The list as it was changed, with what has come since it was shown, and without what has gone. */
const mergeLists = (now: string[] = [], shown: string[] = [], changed: string[] = []) => [
  ...changed.filter((id) => now.includes(id) || !shown.includes(id)),
  ...now.filter((id) => !shown.includes(id) && !changed.includes(id)),
];

const REST_MS = 400;

/**
 * The one form of the composer. Its values are never changed but replaced, so that a part which is the same object is the
 * same: with ten networks nobody could compare them all at every key.
 */
export class ComposePageForm {
  /** After every change, with the new values in place. */
  readonly changed$ = new Subject<void>();
  /** For what shows the form: once the letter that was just typed is drawn. One wait serves the whole page. */
  readonly drawn$ = this.changed$.pipe(
    switchMap(() => drawn$),
    share(),
  );
  /** For tabs that nobody sees: once the member rests. Ten of them would hold back each letter. */
  readonly rested$ = this.changed$.pipe(debounceTime(REST_MS), share());
  /** What the forms have chosen by themselves: the values before and after. */
  readonly filledIn$ = new Subject<readonly [ComposePageValueV1, ComposePageValueV1]>();
  value = COMPOSE_V1_INITIAL_VALUE;
  /** The value as it was opened. */
  opened = this.value;
  /** The value as it was when the member entered the field in which they write now. */
  private entered?: ComposePageValueV1;

  /** Whether the member has changed anything since it was opened. */
  get isChanged() {
    return !isUntouched(this.opened, this.value);
  }

  get<Field extends ComposePageField>(field: Field): ComposePageFieldValue<Field> {
    const network = networkOf(field);
    const value = network ? this.value.composeFormSn[network] : this.value[field as keyof ComposePageValueV1];
    return value as ComposePageFieldValue<Field>;
  }

  enterField() {
    this.entered = this.value;
  }
  leaveField() {
    this.entered = undefined;
  }

  /** What is written for all networks reaches those that have nothing of their own. */
  set<Field extends ComposePageField>(field: Field, value: ComposePageFieldValue<Field>) {
    if (isDeepEqual(this.get(field), value)) return;
    const before = this.value;
    const network = networkOf(field);
    const change = network
      ? { composeFormSn: { ...this.value.composeFormSn, [network]: value as ComposeFormValue } }
      : { [field]: value };
    const after = changeComposePage(before, { ...before, ...change }, this.entered);
    // Only the parts that are new now: the member may have changed others before.
    if (isFillingIn()) this.opened = withNews(this.opened, before, after) as ComposePageValueV1;
    this.show(after);
    if (isFillingIn()) this.filledIn$.next([before, after]);
  }

  /**
   * Of a form that a block has changed: only the fields that differ from those it was shown, since others may have gone
   * on meanwhile.
   */
  merge(field: 'composeFormGlobal' | NetworkForm, shown: ComposeFormValue, changed: ComposeFormValue) {
    const now = this.get(field);
    const difference = differenceOf(shown, changed);
    if (difference.medias) difference.medias = mergeLists(now?.medias, shown.medias, difference.medias);
    this.set(field, { ...now, ...difference });
  }

  addMedia(field: 'composeFormGlobal' | NetworkForm, id: string) {
    const form = this.get(field);
    this.set(field, { ...form, medias: [...(form?.medias ?? []), id] });
  }

  /** Takes out what the service has no longer: the post would be refused for something that no form shows. */
  takeOutMedias(gone: readonly string[]) {
    this.show(withMedias(this.value, (ids) => ids.filter((id) => !gone.includes(id))));
  }

  /** A medium is up, wherever the member has put its place since. */
  fillPlace(place: string, mediaId: string) {
    this.show(withMedias(this.value, (ids) => ids.map((id) => (id === place ? mediaId : id))));
  }

  /** Link cards come from the service, not from the member. */
  setLinkCards(cards: { [Network in SocialNetwork]?: ComposeFormValue['linkSettingsExtras'] }) {
    const { composeFormSn } = this.value;
    const changed = Object.entries(cards).filter(
      ([network, items]) => !isDeepEqual(composeFormSn[network]?.linkSettingsExtras ?? [], items),
    );
    if (changed.length === 0) return;
    const forms = changed.map(([network, linkSettingsExtras]) => [
      network,
      { ...composeFormSn[network], linkSettingsExtras },
    ]);
    this.show({ ...this.value, composeFormSn: { ...composeFormSn, ...Object.fromEntries(forms) } });
  }

  /** Nothing of the value is copied from one form to another. `changed`: what the member had made of it already. */
  open(value: ComposePageValueV1, changed = value) {
    this.opened = value;
    if (this.entered) this.entered = changed;
    this.show(changed);
  }

  private show(value: ComposePageValueV1) {
    this.value = value;
    this.changed$.next();
  }
}
