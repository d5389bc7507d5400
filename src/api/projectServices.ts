/*
 * Builds the HTTP requests for projects, for the sections on them and for the status updates a
 * section holds. Each method fills the named placeholders of a route with its ids, passes a body
 * or a query as the third argument, and returns the observable it gets from `this.api`, which
 * comes from the base class. Answers that wrap a plain list in `data` go through `toItems`, while
 * pages and single records are handed on as they come. Neither class declares a field, so nothing
 * here is remembered between calls.
 */
import type { AssetListingPage } from '@/shared/records/asset';
import type { CalendarEvent } from '@/shared/records/calendarEvent';
import type { Conversation } from '@/shared/records/conversation';
import type { AssociatedMessage } from '@/shared/records/message';
import type { Project, ProjectSection } from '@/shared/records/project';
import type { PublishPost } from '@/shared/records/publishPost';
import type { StatusUpdate } from '@/shared/records/report';
import type { ConversationListRequest, ThreadPageRequest } from './engageServices';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import type { ApiListResponse } from './http/ApiListResponse';
import { AS_FILE, HANDLES_ALL, HANDLES_NOT_FOUND, withCsvExport } from './http/requestOptions';
import { type Data, toItems } from './http/toData';

/** Calendar days ("YYYY-MM-DD") in a time zone. */
interface SectionPostsRequest {
  startDate: string;
  endDate: string;
  timezone: string;
}

/** Dates are ISO 8601 times here. */
interface SectionConversationsRequest
  extends Pick<ConversationListRequest, 'state' | 'sortDir' | 'sortBy' | 'limit' | 'after'> {
  /**
   * Either end may be left out, unlike the days of `SectionPostsRequest`. There is no time zone
   * field; an ISO 8601 time can carry its own offset.
   */
  startDate?: string;
  endDate?: string;
}

/** Boards of a space, and what their sections show. */
export class ProjectApiService extends AbstractModelApiService {
  getAll(spaceId: string) {
    return this.api.get<Data<Project[]>>('/v1/spaces/{spaceId}/projects', { spaceId }).pipe(toItems());
  }

  get(id: string) {
    return this.api.get<Project>('/v1/projects/{id}', { id });
  }

  create(spaceId: string, project: Partial<Project>) {
    return this.api.post<Project>('/v1/spaces/{spaceId}/projects', { spaceId }, project);
  }

  /**
   * This route calls the project an entity section container. The placeholder is `{entity}`, so
   * the key of the params object has to be `entity` too.
   */
  cloneProject(entity: string, request: object) {
    return this.api.post<Project>('/v1/entity_section_container/{entity}/clone', { entity }, request);
  }

  update(projectId: string, project: Partial<Project>) {
    return this.api.put<Project>('/v1/projects/{projectId}', { projectId }, project);
  }

  delete(projectId: string) {
    return this.api.delete<unknown>('/v1/projects/{projectId}', { projectId });
  }

  /**
   * Shares its route with `exportCSV`; without the CSV option the answer is a list of posts.
   */
  getSectionPosts(sectionId: string, request: SectionPostsRequest) {
    return this.api
      .post<Data<PublishPost[]>>('/v1/sections/{sectionId}/posts', { sectionId }, request)
      .pipe(toItems());
  }

  getSectionAssets(sectionId: string, request: object) {
    const path = '/v1/sections/{sectionId}/assets';
    return this.api.post<AssetListingPage>(path, { sectionId }, request);
  }

  /**
   * `format` comes after the spread, so a `format` in the request could not replace it. The whole
   * list response is emitted, not just its items, because a caller that pages needs the cursor in
   * `meta`.
   */
  getSectionConversations(sectionId: string, request: SectionConversationsRequest) {
    return this.api.post<ApiListResponse<Conversation>>(
      '/v1/sections/{sectionId}/conversations',
      { sectionId },
      { ...request, format: 'detailed' },
      HANDLES_ALL,
    );
  }

  /** The conversation counts as read from now on. */
  readSectionConversation(sectionId: string, conversationId: string) {
    // The flag travels in the query of a GET, so even a call meant only to load the conversation
    // ahead of time marks it as read.
    return this.api.get<Conversation>(
      '/v1/sections/{sectionId}/conversations/{conversationId}',
      { sectionId, conversationId },
      { read: true, format: 'detailed' },
      HANDLES_NOT_FOUND,
    );
  }

  getSectionConversationMessages(sectionId: string, conversationId: string, page: ThreadPageRequest) {
    return this.api.post<ApiListResponse<AssociatedMessage>>(
      '/v1/sections/{sectionId}/conversations/{conversationId}/messages',
      { sectionId, conversationId },
      page,
      HANDLES_NOT_FOUND,
    );
  }

  /**
   * Takes its range as a query, without a time zone, whereas the section's posts take theirs as a
   * body with one.
   */
  getSectionEvents(sectionId: string, query: { startDate: string; endDate: string }) {
    return this.api
      .get<Data<CalendarEvent[]>>('/v1/sections/{sectionId}/calendar_events_query', { sectionId }, query)
      .pipe(toItems());
  }

  addSection(projectId: string, section: Partial<ProjectSection>) {
    return this.api.post<ProjectSection>('/v1/entity/{projectId}/sections', { projectId }, section);
  }

  deleteSection(sectionId: string) {
    return this.api.delete<unknown>('/v1/sections/{sectionId}', { sectionId });
  }

  updateSection(sectionId: string, section: Partial<ProjectSection>) {
    return this.api.put<ProjectSection>('/v1/sections/{sectionId}', { sectionId }, section);
  }

  /** `targetSectionContainerId` is the project that gets the copy. */
  duplicateSection(sectionId: string, request: { targetSectionContainerId: string }) {
    // The path names the section to copy and the body names the receiver, so the copy may land in
    // another project than its source.
    return this.api.post<ProjectSection>('/v1/sections/{sectionId}/clone', { sectionId }, request);
  }

  /** Takes the ids of the project's sections in their new order. */
  reorderSection(projectId: string, sections: string[]) {
    // To move the last of a, b, c to the front, pass ['c', 'a', 'b']. The answer keeps the
    // sections under `sections`, so read them from there.
    const path = '/v1/entity/{projectId}/sections_reorder';
    return this.api.put<{ sections: ProjectSection[] }>(path, { projectId }, { sections });
  }

  exportCSV(sectionId: string, request: SectionPostsRequest) {
    const path = '/v1/sections/{sectionId}/posts';
    // `AS_FILE` belongs to the `Blob` type: the answer is a file, so it must not go through
    // `toItems` as in `getSectionPosts`.
    return this.api.post<Blob>(path, { sectionId }, withCsvExport(request), AS_FILE);
  }
}

/**
 * Status updates are listed and created through their section, but read, changed and deleted by
 * their own id alone.
 */
export class ProjectStatusUpdateApiService extends AbstractModelApiService {
  getAll(sectionId: string) {
    return this.api
      .get<Data<StatusUpdate[]>>('/v1/sections/{sectionId}/status_updates', { sectionId })
      .pipe(toItems());
  }

  get(statusUpdateId: string) {
    return this.api.get<StatusUpdate>('/v1/status_updates/{statusUpdateId}', { statusUpdateId });
  }

  create(sectionId: string, update: object) {
    return this.api.post<StatusUpdate>('/v1/sections/{sectionId}/status_updates', { sectionId }, update);
  }

  update(statusUpdateId: string, changes: object) {
    return this.api.patch<StatusUpdate>('/v1/status_updates/{statusUpdateId}', { statusUpdateId }, changes);
  }

  delete(statusUpdateId: string) {
    return this.api.delete<unknown>('/v1/status_updates/{statusUpdateId}', { statusUpdateId });
  }
}

export const PROJECT_SERVICES = [ProjectApiService, ProjectStatusUpdateApiService];
