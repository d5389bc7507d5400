import { EMPTY, expand, map, reduce } from 'rxjs';
import type { Member } from '@/shared/records/member';
import type { NavFolder } from '@/shared/records/navFolder';
import type { ProfileGroup, SocialProfile } from '@/shared/records/profile';
import type { ProfilePermissions, Space, SpaceMembership, SpaceSettings } from '@/shared/records/space';
import type { UrlShortnerDomain } from '@/shared/records/urlShortnerDomain';
import type { UserGroup } from '@/shared/records/userGroup';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import type { ApiListResponse } from './http/ApiListResponse';
import type { ApiRequestOptions } from './http/MobileApiService';
import { type Data, toData, toItems } from './http/toData';

/** The design account that the member has linked. */
export class CanvaAccountApiService extends AbstractModelApiService {
  getAccount() {
    return this.api.get<unknown>('/v1/canva_account');
  }

  remove() {
    return this.api.delete<unknown>('/v1/canva_account');
  }
}

/** Channels: the connected accounts on social networks. */
export class SocialProfileApiService extends AbstractModelApiService {
  getProfiles(spaceId: string) {
    const path = '/v1/spaces/{spaceId}/channels?format=detailed';
    return this.api.get<ApiListResponse<SocialProfile>>(path, { spaceId });
  }

  getOrganizationProfiles(organizationId: string) {
    const path = '/v1/organizations/{organizationId}/channels?format=detailed';
    return this.api.get<ApiListResponse<SocialProfile>>(path, { organizationId });
  }

  getById(socialProfileId: string, options?: ApiRequestOptions) {
    const path = '/v1/channels/{socialProfileId}?format=detailed';
    return this.api.get<SocialProfile>(path, { socialProfileId }, undefined, options);
  }

  update(profile: Partial<SocialProfile> & Pick<SocialProfile, 'id'>) {
    const path = '/v1/channels/{socialProfileId}?format=detailed';
    return this.api.put<SocialProfile>(path, { socialProfileId: profile.id }, { ...profile });
  }

  remove(socialProfileId: string) {
    return this.api.delete<unknown>('/v1/channels/{socialProfileId}', { socialProfileId });
  }

  getProfileSettings(socialProfileId: string) {
    return this.api.get<unknown>('/v1/channels/{socialProfileId}/profile_settings', { socialProfileId });
  }

  updateProfileSettings(socialProfileId: string, settings: object) {
    const path = '/v1/channels/{socialProfileId}/profile_settings';
    return this.api.post<unknown>(path, { socialProfileId }, { ...settings });
  }

  updateProfilePicture(socialProfileId: string, body: object) {
    return this.api.post<unknown>('/v1/channels/{socialProfileId}/picture', { socialProfileId }, body);
  }

  deleteProfilePicture(socialProfileId: string) {
    return this.api.delete<unknown>('/v1/channels/{socialProfileId}/picture', { socialProfileId });
  }

  updateCoverPicture(socialProfileId: string, body: object) {
    return this.api.post<unknown>('/v1/channels/{socialProfileId}/cover_picture', { socialProfileId }, body);
  }

  deleteCoverPicture(socialProfileId: string) {
    return this.api.delete<unknown>('/v1/channels/{socialProfileId}/cover_picture', { socialProfileId });
  }

  getProfilesFromOauthToken(spaceId: string, socialNetwork: string) {
    const path = '/v1/spaces/{spaceId}/{socialNetwork}_social_profiles_from_token';
    return this.api.get<unknown>(path, { spaceId, socialNetwork });
  }

  /** Connects the chosen accounts to the space. */
  add(spaceId: string, socialNetwork: string, body: object) {
    const path = '/v1/spaces/{spaceId}/{socialNetwork}_social_profiles_from_token';
    return this.api.post<unknown>(path, { spaceId, socialNetwork }, body);
  }

  getAddErrorDetail(query: object) {
    return this.api.get<unknown>('/v1/channel_network_error', undefined, query);
  }

  addChannel(spaceId: string, channel: string, credentials: object) {
    const channelName = channel === 'playstore' ? 'google_playstore' : channel;
    const path = '/v1/spaces/{spaceId}/{channelName}_credentials';
    return this.api.post<unknown>(path, { spaceId, channelName }, credentials);
  }

  getRecommendedChannels(spaceId: string) {
    return this.api.get<unknown>('/v1/spaces/{spaceId}/onboarding', { spaceId });
  }
}

/** Groups of channels. */
export class SocialProfileGroupApiService extends AbstractModelApiService {
  create(spaceId: string, group: Partial<ProfileGroup>) {
    return this.api.post<ProfileGroup>('/v1/spaces/{spaceId}/channel_groups', { spaceId }, group);
  }

  getProfileGroups(organizationId: string) {
    const path = '/v1/organizations/{organizationId}/channel_groups?format=detailed';
    return this.api.get<Data<ProfileGroup[]>>(path, { organizationId }).pipe(toItems());
  }

  getById(profileGroupId: string, options?: ApiRequestOptions) {
    const path = '/v1/channel_groups/{profileGroupId}?format=detailed';
    return this.api.get<ProfileGroup>(path, { profileGroupId }, undefined, options);
  }

  update(id: string, changes: Partial<ProfileGroup>) {
    return this.api.put<ProfileGroup>('/v1/channel_groups/{id}?format=detailed', { id }, { ...changes });
  }

  delete(profileGroupId: string) {
    return this.api.delete<unknown>('/v1/channel_groups/{profileGroupId}', { profileGroupId });
  }
}

export class SpaceApiService extends AbstractModelApiService {
  getSpaces() {
    return this.api.get<Data<Space[]>>('/v1/spaces', undefined, {}).pipe(toItems());
  }

  getSpaceFromId(spaceId: string) {
    return this.api.get<Space>('/v1/spaces/{spaceId}', { spaceId });
  }

  getSpacesFromOrgId(orgId: string) {
    return this.api.get<Data<Space[]>>('/v1/organizations/{orgId}/spaces', { orgId }).pipe(toItems());
  }

  getSpaceMembership(spaceId: string) {
    return this.api.get<SpaceMembership>('/v1/spaces/{spaceId}/my_membership', { spaceId }, {});
  }

  getSpaceSettings(spaceId: string) {
    return this.api.get<SpaceSettings>('/v1/spaces/{spaceId}/settings', { spaceId }, {});
  }

  updateSpaceSettings(spaceId: string, settings: SpaceSettings) {
    return this.api.put<SpaceSettings>('/v1/spaces/{spaceId}/settings', { spaceId }, settings);
  }

  updateSpaceName(spaceId: string, body: Pick<Space, 'name'>) {
    return this.api.put<Space>('/v1/spaces/{spaceId}', { spaceId }, body);
  }

  updateSpacePin(spaceId: string, isPinned: boolean) {
    return this.api.put<unknown>('/v1/spaces/{spaceId}', { spaceId }, { isPinned });
  }

  updateSpacePicture(spaceId: string, body: object) {
    return this.api.post<unknown>('/v1/spaces/{spaceId}/photo_upload', { spaceId }, body);
  }

  removeSpacePicture(spaceId: string) {
    return this.api.delete<unknown>('/v1/spaces/{spaceId}/photo_upload', { spaceId });
  }

  createSpace(space: object) {
    return this.api.post<Space>('/v1/spaces', undefined, space);
  }

  deleteSpace(spaceId: string) {
    return this.api.delete<unknown>('/v1/spaces/{spaceId}', { spaceId });
  }

  /** Puts the items of one folder into a new order. */
  reorderEntityItems(scope: string, scopeId: string, reorder: { navFolderId: string; items: string[] }) {
    const { navFolderId, items } = reorder;
    const path = '/v1/domain_reorder_items/{scope}/{scopeId}/{navFolderId}';
    return this.api.put<unknown>(path, { scope, scopeId, navFolderId }, { items });
  }

  /** What product analytics may know of the organization. */
  getGroupTraits(orgId: string) {
    const path = '/v1/organizations/{orgId}/segment_group_traits';
    return this.api.get<{ traits: Record<string, unknown> }>(path, { orgId });
  }

  getProfilePublishPermissions(spaceId: string) {
    const path = '/v1/spaces/{spaceId}/publish_social_profile_permissions';
    return this.api.get<Data<ProfilePermissions>>(path, { spaceId }).pipe(toData());
  }

  getShortenDomains(spaceId: string) {
    return this.api
      .get<Data<UrlShortnerDomain[]>>('/v1/spaces/{spaceId}/url_shorteners', { spaceId })
      .pipe(toItems());
  }

  /** Finds pages of a network that a text can mention. */
  getNetworkPageSearch(spaceId: string, q: string, network: string, channel = '') {
    const path = '/v1/spaces/{spaceId}/text_entity_search';
    return this.api.get<Data<unknown[]>>(path, { spaceId }, { q, network, channel }).pipe(toItems());
  }
}

const MEMBERS_PAGE_SIZE = 100;

/** The members of an organization. */
export class SpaceMemberApiService extends AbstractModelApiService {
  getMembers(organization: string, spaceId: string) {
    const query = { spaceId, format: 'detailed', includeGuests: 'true' };
    return this.api
      .get<Data<Member[]>>('/v1/organizations/{organization}/members', { organization }, query)
      .pipe(toItems());
  }

  /** Reads page after page and gives all members at once. */
  getOrgMembers(organization: string, includeGuests = true) {
    const fetchPage = (page: number) =>
      this.getOrgMembersPage(organization, includeGuests, MEMBERS_PAGE_SIZE, page * MEMBERS_PAGE_SIZE).pipe(
        map((members) => ({ members, page })),
      );
    return fetchPage(0).pipe(
      expand(({ members, page }) => (members.length === MEMBERS_PAGE_SIZE ? fetchPage(page + 1) : EMPTY)),
      reduce((all: Member[], { members }) => all.concat(members), []),
    );
  }

  getOrgMembersPage(organization: string, includeGuests = true, limit?: number, offset?: number) {
    const query = { format: 'detailed', includeGuests, limit, offset };
    return this.api
      .get<Data<Member[]>>('/v1/organizations/{organization}/members', { organization }, query)
      .pipe(toItems());
  }

  getById(organization: string, memberUserId: string) {
    const path = '/v1/organizations/{organization}/members/{memberUserId}?format=detailed';
    return this.api.get<Member>(path, { organization, memberUserId });
  }

  update(organization: string, id: string, changes: Partial<Member>) {
    const path = '/v1/organizations/{organization}/members/{id}?format=detailed';
    return this.api.put<Member>(path, { organization, id }, { ...changes });
  }

  add(organization: string, invitations: object) {
    const path = '/v1/organizations/{organization}/members_invite_batch';
    return this.api.post<unknown>(path, { organization }, invitations);
  }

  getCSVPreview(organization: string, mediaId: string) {
    const path = '/v1/organizations/{organization}/members_import/{mediaId}/preview';
    return this.api.post<Data<unknown>>(path, { organization, mediaId }, undefined).pipe(toData());
  }

  transferOwnership(organization: string, ownerId: string) {
    const path = '/v1/organizations/{organization}/transfer_owner';
    return this.api.post<unknown>(path, { organization }, { ownerId });
  }

  resendInviteUser(organization: string, user: string) {
    return this.api.post<unknown>('/v1/organizations/{organization}/members/{user}/invite', {
      organization,
      user,
    });
  }

  revokeInviteUser(organization: string, user: string) {
    return this.api.delete<unknown>('/v1/organizations/{organization}/members/{user}/invite', {
      organization,
      user,
    });
  }

  addGuestMember(organization: string, guest: { spaceId: string; email: string }) {
    const path = '/v1/organizations/{organization}/guest_member_add';
    return this.api.post<Member>(path, { organization }, guest);
  }

  deleteGuestMember(organization: string, id: string) {
    return this.api.delete<unknown>('/v1/organizations/{organization}/members/{id}', { organization, id });
  }

  upgradeGuestToMember(organization: string, id: string) {
    const path = '/v1/organizations/{organization}/members/{id}/upgrade_to_member';
    return this.api.post<unknown>(path, { organization, id });
  }
}

export class SpaceUserGroupApiService extends AbstractModelApiService {
  getUserGroups(orgId: string, spaceId: string) {
    return this.fetchGroups(orgId, { spaceId, format: 'detailed' });
  }

  getOrgUserGroups(orgId: string) {
    return this.fetchGroups(orgId, { format: 'detailed' });
  }

  create(orgId: string, group: Partial<UserGroup>) {
    const body = { ...group, format: 'detailed' };
    return this.api.post<UserGroup>('/v1/organizations/{orgId}/user_groups', { orgId }, body);
  }

  getById(userGroupId: string) {
    return this.api.get<UserGroup>('/v1/user_groups/{userGroupId}?format=detailed', { userGroupId });
  }

  update(userGroupId: string, changes: Partial<UserGroup>) {
    const path = '/v1/user_groups/{userGroupId}?format=detailed';
    return this.api.put<UserGroup>(path, { userGroupId }, { ...changes });
  }

  delete(userGroupId: string) {
    return this.api.delete<unknown>('/v1/user_groups/{userGroupId}', { userGroupId });
  }

  private fetchGroups(orgId: string, query: object) {
    return this.api
      .get<Data<UserGroup[]>>('/v1/organizations/{orgId}/user_groups', { orgId }, query)
      .pipe(toItems());
  }
}

export class SpaceRoleApiService extends AbstractModelApiService {
  getSpaceRoles(spaceId: string, group?: string) {
    return this.api
      .get<Data<unknown[]>>('/v1/spaces/{spaceId}/roles', { spaceId }, { group })
      .pipe(toItems());
  }
}

/** The folders of a navigation area, such as "engage" or "macro". */
export class NavFolderApiService extends AbstractModelApiService {
  fetchNavFolders(spaceId: string, navArea: string) {
    return this.api
      .get<Data<NavFolder[]>>('/v1/spaces/{spaceId}/nav_folders/{navArea}', { spaceId, navArea })
      .pipe(toItems());
  }

  fetchCustomNavFolders(spaceId: string, navArea: string) {
    return this.api
      .get<Data<NavFolder[]>>('/v1/spaces/{spaceId}/custom_nav_folders/{navArea}', { spaceId, navArea })
      .pipe(toItems());
  }

  createItem(spaceId: string, navArea: string, folder: Partial<NavFolder>) {
    const path = '/v1/spaces/{spaceId}/custom_nav_folders/{navArea}';
    return this.api.post<NavFolder>(path, { spaceId, navArea }, folder);
  }

  updateItem(navFolderId: string, changes: Partial<NavFolder>) {
    return this.api.patch<NavFolder>('/v1/custom_nav_folders/{navFolderId}', { navFolderId }, changes);
  }

  deleteItem(navFolderId: string) {
    return this.api.delete<unknown>('/v1/custom_nav_folders/{navFolderId}', { navFolderId });
  }

  addToFolder(navFolderItemId: string, navFolderId: string) {
    const path = '/v1/custom_nav_folders_items/{navFolderItemId}/add_to_folder/{navFolderId}';
    return this.api.post<unknown>(path, { navFolderItemId, navFolderId });
  }

  removeFromFolder(navFolderItemId: string) {
    const path = '/v1/custom_nav_folders_items/{navFolderItemId}/remove_from_folder';
    return this.api.delete<unknown>(path, { navFolderItemId });
  }

  /** Takes the ids of the folder's items in their new order. */
  reorderFolderItems(spaceId: string, navFolderId: string, items: string[]) {
    const path = '/v1/domain_reorder_items/space/{spaceId}/{navFolderId}';
    return this.api.put<unknown>(path, { spaceId, navFolderId }, { items });
  }

  /** Takes the ids of the area's folders in their new order. */
  reorderFolders(spaceId: string, navArea: string, items: string[]) {
    const path = '/v1/domain_reorder_items/space/{spaceId}/{navArea}';
    return this.api.put<unknown>(path, { spaceId, navArea }, { items });
  }
}

export const SPACE_SERVICES = [
  CanvaAccountApiService,
  SocialProfileApiService,
  SocialProfileGroupApiService,
  SpaceApiService,
  SpaceMemberApiService,
  SpaceUserGroupApiService,
  SpaceRoleApiService,
  NavFolderApiService,
];
