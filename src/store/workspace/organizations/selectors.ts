import type { Organization } from '@/shared/records/organization';
import { BaseEntitySelectors } from '@/store/core/selectors';
import type { OrganizationsState } from './reducer';

export class OrganizationsSelectors extends BaseEntitySelectors<Organization, OrganizationsState> {
  private readonly settings = this.cs([this.state], (state) => state?.settings);

  ownedOrganizations = this.cs([this.all], (organizations) =>
    this.emptyCheck(organizations.filter(({ isOwner }) => isOwner)),
  );
  isHipaaCompliant = this.cs([this.settings], (settings) => settings?.compliances?.hipaa ?? false);
  restrictMobileAccess = this.cs([this.settings], (settings) => settings?.restrictMobileAccess ?? false);
  publishCategoryEnabled = this.cs([this.settings], (settings) => settings?.publishCategoryEnabled ?? false);
  /** null while it isn't known yet. */
  publishReviewersEnabled = this.cs([this.state], (state): boolean | null => {
    if (state?.settings) return state.settings.publishReviewersEnabled ?? false;
    return state?.settingsFailed ? false : null;
  });
  /** False also when they could not be read: then nothing may be taken away that they might allow. */
  areSettingsKnown = this.cs([this.settings], (settings) => !!settings);
  perMessageConversationGroupingEnabled = this.cs(
    [this.settings],
    (settings) => settings?.perMessageConversationGroupingEnabled ?? false,
  );
}
