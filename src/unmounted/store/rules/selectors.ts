import type { Rule } from '@/shared/records/rule';
import { orderByWeight } from '@/shared/utils/orderByWeight';
import { entitiesOf } from '@/store/core/entityAdapter';
import type { RootSelector } from '@/store/core/selectors';
import type { SpacesSelectors } from '@/store/workspace/spaces/selectors';
import { KeyedDirectorySelectors } from '../keyedDirectory';
import type { RulesState } from './reducer';

const isOfType =
  (type: NonNullable<Rule['type']>) =>
  (rule: Rule): boolean =>
    (rule.type ?? 'inboundOnly') === type;

/** Space by space, and by weight within each. */
const sortBySpace = (rules: readonly Rule[]) => {
  const spaces: Record<string, Rule[]> = Object.create(null);
  for (const rule of rules) {
    const spaceId = rule.spaceId ?? '';
    spaces[spaceId] = [...(spaces[spaceId] ?? []), rule];
  }
  return Object.values(spaces).flatMap(orderByWeight);
};

/** `org` and its kin hold the rules of all spaces, the others those of the current one. */
export class RulesSelectors extends KeyedDirectorySelectors<Rule, RulesState> {
  readonly org: RootSelector<Rule[]>;
  readonly inboundRules: RootSelector<Rule[]>;
  readonly notificationRules: RootSelector<Rule[]>;
  readonly plannerRules: RootSelector<Rule[]>;
  readonly orgInboundRules: RootSelector<Rule[]>;
  readonly orgNotificationRules: RootSelector<Rule[]>;
  readonly orgPlannerRules: RootSelector<Rule[]>;

  constructor(state: RootSelector<RulesState>, spaces: Pick<SpacesSelectors, 'currentItemId'>) {
    super(state);
    const { cs } = this;
    // As long as no list was read, all rules that are held are listed.
    const listed = cs([state], (own) => own?.directoryIds ?? own?.ids);
    this.org = cs([listed, this.entities], (ids = [], entities) =>
      this.emptyCheck(sortBySpace(entitiesOf(entities, ids))),
    );
    this.all = cs([this.org, spaces.currentItemId], (rules, spaceId) =>
      this.emptyCheck(rules.filter((rule) => spaceId && rule.spaceId === spaceId)),
    );
    const pick = (rules: RootSelector<Rule[]>, type: NonNullable<Rule['type']>) =>
      cs([rules], (all) => this.emptyCheck(all.filter(isOfType(type))));
    this.inboundRules = pick(this.all, 'inboundOnly');
    this.notificationRules = pick(this.all, 'notificationOnly');
    this.plannerRules = pick(this.all, 'post');
    this.orgInboundRules = pick(this.org, 'inboundOnly');
    this.orgNotificationRules = pick(this.org, 'notificationOnly');
    this.orgPlannerRules = pick(this.org, 'post');
  }
}
