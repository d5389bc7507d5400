import type { NotificationItem } from '@/shared/records/notificationItem';
import type { Organization, OrganizationSettings } from '@/shared/records/organization';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import type { ApiListResponse } from './http/ApiListResponse';
import { HANDLES_ALL } from './http/requestOptions';
import { type Data, toItems } from './http/toData';

/** The accounts that own spaces, members and channels. */
export class OrganizationApiService extends AbstractModelApiService {
  getById(orgId: string) {
    return this.api.get<Organization>('/v1/organizations/{orgId}', { orgId });
  }

  getOrganizations() {
    return this.api.get<Data<Organization[]>>('/v1/organizations').pipe(toItems());
  }

  update(id: string, changes: Partial<Organization>) {
    return this.api.put<Organization>('/v1/organizations/{id}', { id }, changes);
  }

  fetchSettings(id: string) {
    return this.api.get<OrganizationSettings>('/v1/organizations/{id}/settings', { id });
  }

  updateSettings(id: string, settings: OrganizationSettings) {
    return this.api.put<OrganizationSettings>('/v1/organizations/{id}/settings', { id }, settings);
  }
}

interface NotificationItemFilters {
  status?: 'active' | 'cleared';
  /** True for unread items only. */
  unread?: boolean;
  categories?: string[];
  spaceIds?: string[];
  limit?: number;
  cursor?: string;
}

/** Without filters it covers all of the member's items in the organization. */
interface NotificationItemBulkRequest {
  categories?: string[];
  spaceIds?: string[];
  /** Only for clearing. */
  unread?: true;
}

/** The member's notification feed. */
export class NotificationItemApiService extends AbstractModelApiService {
  list(organizationId: string, filters: NotificationItemFilters = {}) {
    const { status, unread, categories, spaceIds, limit, cursor } = filters;
    const query = { include: 'display', status, unread, categories, spaceIds, limit, cursor };
    const path = '/v1/organizations/{organizationId}/notification_items';
    return this.api.get<ApiListResponse<NotificationItem>>(path, { organizationId }, query, HANDLES_ALL);
  }

  unreadCount(organizationId: string) {
    const path = '/v1/organizations/{organizationId}/notification_items/unread_count';
    return this.api.get<{ unreadCount: number; unreadCountCapped?: boolean }>(path, { organizationId });
  }

  item(id: string, read = false) {
    const query = { include: 'display', ...(read && { read }) };
    return this.api.get<NotificationItem>('/v1/notification_items/{id}', { id }, query);
  }

  markRead(id: string) {
    return this.change(id, 'mark_read');
  }

  markUnread(id: string) {
    return this.change(id, 'mark_unread');
  }

  archive(id: string) {
    return this.change(id, 'archive');
  }

  unarchive(id: string) {
    return this.change(id, 'unarchive');
  }

  markAllRead(organizationId: string, request: NotificationItemBulkRequest = {}) {
    const path = '/v1/organizations/{organizationId}/notification_items/mark_all_read';
    return this.api.post<unknown>(path, { organizationId }, request, HANDLES_ALL);
  }

  clearAll(organizationId: string, request: NotificationItemBulkRequest = {}) {
    const path = '/v1/organizations/{organizationId}/notification_items/clear_all';
    return this.api.post<unknown>(path, { organizationId }, request, HANDLES_ALL);
  }

  private change(id: string, verb: string) {
    return this.api.post<unknown>(`/v1/notification_items/{id}/${verb}`, { id }, undefined, HANDLES_ALL);
  }
}

export const ORGANIZATION_SERVICES = [OrganizationApiService];
