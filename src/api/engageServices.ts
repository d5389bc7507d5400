import { map } from 'rxjs';
import type { BrandKeyword } from '@/shared/records/brandKeyword';
import type { ChannelAssociation, Contact } from '@/shared/records/contact';
import type {
  Assignee,
  Conversation,
  ConversationReply,
  ConversationState,
  ReplyBox,
} from '@/shared/records/conversation';
import type { Macro, MacroAction } from '@/shared/records/macro';
import type { AssociatedMessage, MessageActionData } from '@/shared/records/message';
import type { Rule } from '@/shared/records/rule';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import type { ApiListResponse } from './http/ApiListResponse';
import { type BulkSelection, bulkBody } from './http/bulkSelection';
import { HTTP_BAD_REQUEST, HTTP_FORBIDDEN } from './http/HttpApiService';
import { type Data, toData, toItems } from './http/toData';

/** One change at a time; a snooze names its end. */
export interface ConversationPatch {
  state?: ConversationState;
  snoozedUntil?: string | null;
  isPriority?: boolean;
  sentiment?: string;
  engageInboxId?: string;
  /** The id of a user or a user group; null for nobody. */
  assignedTo?: string | null;
}

export interface ReplyAnswer {
  conversation: Conversation;
  /** What the reply added to the thread. */
  newMessages: AssociatedMessage[];
}

/** A page of a thread. `before` asks for newer messages, `after` for older ones. */
export interface ThreadPageRequest {
  limit: number;
  before?: string;
  after?: string;
}

/** Dates are unix seconds. */
interface ConversationCountQuery {
  startDate?: number;
  endDate?: number;
  isUnread?: boolean;
}

/** A page of conversations. `before` asks for newer ones, `after` for the next page. */
export interface ConversationListRequest {
  limit?: number;
  state?: ConversationState;
  sortDir?: 'ASC' | 'DESC';
  sortBy?: string;
  q?: string;
  startDate?: number;
  endDate?: number;
  before?: string;
  after?: string;
}

interface TextTransformRequest {
  /** The kind of change, such as "rephrase" or "translate". */
  promptKey: string;
  inputText: string;
  /** Only for translations. */
  languageCode?: string;
}

const DETAILED = { format: 'detailed' };

/** Customers who write to the organization. */
export class ContactApiService extends AbstractModelApiService {
  fetchContacts(spaceId: string, query: { filters?: unknown; skip?: number; limit?: number }) {
    return this.api
      .post<Data<Contact[]>>('/v1/spaces/{spaceId}/contacts_query', { spaceId }, query)
      .pipe(toItems());
  }

  fetchContact(contactId: string) {
    return this.api.get<Contact>('/v1/contacts/{contactId}', { contactId });
  }

  updateContact(contactId: string, updates: Partial<Contact>) {
    return this.api.put<Contact>('/v1/contacts/{contactId}', { contactId }, updates);
  }

  addTags(contactId: string, tags: string[]) {
    return this.api.put<Contact>('/v1/contacts/{contactId}/tags', { contactId }, { tags });
  }

  fetchConversations(contactId: string) {
    return this.api
      .get<Data<Conversation[]>>('/v1/contacts/{contactId}/conversations', { contactId }, DETAILED)
      .pipe(toItems());
  }

  /** Bans the customer on one channel, or lifts the ban. */
  banUser(channelId: string, externalId: string, isBanned: boolean) {
    const path = '/v1/channels/{channelId}/profile/{externalId}/ban';
    return this.api.post<ChannelAssociation>(path, { channelId, externalId }, { isBanned });
  }

  followUser(channelId: string, externalId: string, isFollowing: boolean) {
    const path = '/v1/channels/{channelId}/profile/{externalId}/follow';
    return this.api.post<ChannelAssociation>(path, { channelId, externalId }, { isFollowing });
  }

  updateCustomProperty(entityId: string, fieldId: string, value: unknown) {
    const body = { customFields: { [fieldId]: value } };
    return this.api.patch<Contact>('/v1/contacts/{entityId}', { entityId }, body);
  }
}

/** One conversation with a customer. */
export class ConversationApiService extends AbstractModelApiService {
  /** With `read` the conversation counts as read from now on. */
  getConversation(id: string, read?: boolean) {
    return this.api.get<Conversation>(
      '/v1/conversations/{id}',
      { id },
      { ...DETAILED, ...(read && { read }) },
    );
  }

  /** Gives null where there is nothing to answer; fails with 403 where the member may only read. */
  getReplyBox(id: string) {
    const options = { handledErrorStatuses: [HTTP_FORBIDDEN] };
    return this.api
      .post<ReplyBox | null>('/v1/conversations/{id}/reply_box', { id }, undefined, options)
      .pipe(map((replyBox) => replyBox || null));
  }

  sendReply(id: string, reply: ConversationReply) {
    return this.api.post<ReplyAnswer>('/v1/conversations/{id}/send?format=detailed', { id }, reply);
  }

  simplePatch(id: string, patch: ConversationPatch) {
    return this.api.patch<Conversation>('/v1/conversations/{id}', { id }, { ...patch, ...DETAILED });
  }

  fetchConversationHistory(spaceId: string, conversationId: string) {
    const path = '/v1/spaces/{spaceId}/conversation_activities';
    return this.api.get<Data<unknown[]>>(path, { spaceId }, { conversationId }).pipe(toItems());
  }

  bulkStateChange(
    spaceId: string,
    conversationIds: string[],
    newState: ConversationState,
    snoozedUntil?: string,
  ) {
    return this.changeMany(spaceId, { conversationIds, newState, snoozedUntil });
  }

  bulkMoveInbox(spaceId: string, conversationIds: string[], engageInboxId: string) {
    return this.changeMany(spaceId, { conversationIds, engageInboxId });
  }

  bulkCustomFieldsUpdate(spaceId: string, conversationIds: string[], customFields: Record<string, unknown>) {
    return this.changeMany(spaceId, { conversationIds, customFields });
  }

  bulkAssign(spaceId: string, conversationIds: string[], assignedTo: Assignee | null) {
    return this.changeMany(spaceId, { conversationIds, assignedTo });
  }

  /** Gives the text as the assistant has changed it. */
  openAiTextCompletion({ promptKey: key, inputText, languageCode }: TextTransformRequest) {
    return this.api
      .post<{ completionText?: string }>('/v1/ai/transform/{key}', { key }, { inputText, languageCode })
      .pipe(map(({ completionText }) => completionText));
  }

  updateCustomProperty(entityId: string, fieldId: string, value: unknown) {
    const body = { customFields: { [fieldId]: value } };
    return this.api.patch<Conversation>('/v1/conversations/{entityId}', { entityId }, body);
  }

  /** Runs the steps of a saved reply. */
  executeActions(conversationId: string, actions: MacroAction[], macroId?: string) {
    const path = '/v1/conversations/{conversationId}/execute_actions';
    return this.api.post<unknown>(path, { conversationId }, { actions, macroId });
  }

  private changeMany(spaceId: string, body: object) {
    return this.api
      .post<Data<Conversation[]>>('/v1/spaces/{spaceId}/conversation_bulk_action', { spaceId }, body)
      .pipe(toItems());
  }
}

const KEYWORD_OPTIONS = { handledErrorStatuses: [HTTP_BAD_REQUEST] };

/** Keywords whose mentions become conversations. */
export class EngageBrandKeywordApiService extends AbstractModelApiService {
  getById(keywordId: string) {
    return this.api.get<BrandKeyword>('/v1/engage_brand_keywords/{keywordId}', { keywordId });
  }

  getOrganizationKeywords(organizationId: string, spaceIds?: string[]) {
    const path = '/v1/organizations/{organizationId}/engage_brand_keywords';
    return this.api
      .get<Data<BrandKeyword[]>>(path, { organizationId }, spaceIds && { spaceIds })
      .pipe(toItems());
  }

  getKeywords(spaceId: string) {
    return this.api
      .get<Data<BrandKeyword[]>>('/v1/spaces/{spaceId}/engage_brand_keywords', { spaceId })
      .pipe(toItems());
  }

  previewEngageBrandKeyword(spaceId: string, keyword: object) {
    return this.api
      .post<{ statuses: unknown }>('/v1/spaces/{spaceId}/engage_brand_keywords', { spaceId }, keyword)
      .pipe(map(({ statuses }) => statuses));
  }

  getEngageSavedReplyFromEngageBrandKeyword(spaceId: string) {
    return this.getKeywords(spaceId);
  }

  createKeyword(spaceId: string, keyword: object) {
    const path = '/v1/spaces/{spaceId}/engage_brand_keywords';
    return this.api.post<BrandKeyword>(path, { spaceId }, keyword, KEYWORD_OPTIONS);
  }

  updateKeyword(keywordId: string, keyword: object) {
    const path = '/v1/engage_brand_keywords/{keywordId}';
    return this.api.put<BrandKeyword>(path, { keywordId }, keyword, KEYWORD_OPTIONS);
  }

  deleteKeyword(keywordId: string) {
    return this.api.delete<unknown>('/v1/engage_brand_keywords/{keywordId}', { keywordId });
  }
}

/** The conversations meant by a bulk change: some ids, or all that a folder's list request finds. */
export type ConversationSelection = BulkSelection<ConversationListRequest>;

/**
 * The folders of the inbox drawer. `id` is that of a folder's item, `folderType` a kind of folder
 * ("engage_my_views", "engage_inbox_views", "engage_inboxes", "engage_brand_keywords").
 */
export class EngageFolderApiService extends AbstractModelApiService {
  /** Counts by the id of the folder's item. */
  foldersOpenCount(spaceId: string, query: ConversationCountQuery) {
    const path = '/v1/spaces/{spaceId}/engage/nav_folder_items/conversation_open_count';
    return this.api.get<Data<Record<string, number>>>(path, { spaceId }, query).pipe(toData());
  }

  searchConversations(spaceId: string, request: ConversationListRequest) {
    const path = '/v1/spaces/{spaceId}/engage_conversations_search';
    return this.api.post<ApiListResponse<Conversation>>(path, { spaceId }, { ...request, ...DETAILED });
  }

  conversations(spaceId: string, id: string, request: ConversationListRequest) {
    const path = '/v1/spaces/{spaceId}/engage/nav_folder_items/{id}/conversations';
    return this.api.post<ApiListResponse<Conversation>>(path, { spaceId, id }, { ...request, ...DETAILED });
  }

  folderItemsByType(spaceId: string, folderType: string) {
    return this.api
      .get<Data<unknown[]>>('/v1/spaces/{spaceId}/{folderType}', { spaceId, folderType })
      .pipe(toItems());
  }

  folderItemDetail(folderType: string, id: string) {
    return this.api.get<unknown>('/v1/{folderType}/{id}', { folderType, id });
  }

  createFolderItem(spaceId: string, folderType: string, item: object) {
    return this.api.post<unknown>('/v1/spaces/{spaceId}/{folderType}', { spaceId, folderType }, item);
  }

  updateFolderItem(folderType: string, id: string, item: object) {
    return this.api.put<unknown>('/v1/{folderType}/{id}', { folderType, id }, item);
  }

  patchFolderItem(folderType: string, id: string, changes: object) {
    return this.api.patch<unknown>('/v1/{folderType}/{id}', { folderType, id }, changes);
  }

  deleteFolderItem(folderType: string, id: string) {
    return this.api.delete<unknown>('/v1/{folderType}/{id}', { folderType, id });
  }

  bulkAssign(spaceId: string, id: string, assignedTo: Assignee | null, selection: ConversationSelection) {
    return this.changeMany(spaceId, id, selection, { assignedTo });
  }

  bulkStateChange(
    spaceId: string,
    id: string,
    newState: ConversationState,
    selection: ConversationSelection,
    snoozedUntil?: string,
  ) {
    return this.changeMany(spaceId, id, selection, { newState, snoozedUntil });
  }

  bulkMove(spaceId: string, id: string, engageInboxId: string, selection: ConversationSelection) {
    return this.changeMany(spaceId, id, selection, { engageInboxId });
  }

  bulkUpdate(
    spaceId: string,
    id: string,
    customFields: Record<string, unknown>,
    selection: ConversationSelection,
  ) {
    return this.changeMany(spaceId, id, selection, { customFields });
  }

  getFolderCollaborators(folderType: string, id: string) {
    return this.api
      .get<Data<unknown[]>>('/v1/{folderType}/{id}/collaborators', { folderType, id })
      .pipe(toItems());
  }

  /** Takes the member's wish in words. */
  generateInboxViewFromPrompt(spaceId: string, query: string) {
    const path = '/v1/spaces/{spaceId}/ai/generate/engage_inbox_views/from_user_query';
    return this.api.get<unknown>(path, { spaceId }, { query });
  }

  proposeEngageInboxView(spaceId: string, query: string) {
    const path = '/v1/spaces/{spaceId}/ai/engage_inbox_views/propose';
    return this.api.post<unknown>(path, { spaceId }, { query });
  }

  getTemplates(organizationId: string) {
    const path = '/v1/organizations/{organizationId}/engage_inbox_view_templates';
    return this.api.get<Data<unknown[]>>(path, { organizationId }).pipe(toItems());
  }

  private changeMany(spaceId: string, id: string, selection: ConversationSelection, change: object) {
    const path = '/v1/spaces/{spaceId}/engage/nav_folder_items/{id}/bulk_action';
    const body = bulkBody('conversationIds', selection, change);
    return this.api.post<Data<Conversation[]>>(path, { spaceId, id }, body).pipe(toItems());
  }
}

export const InboxApiPrefix = {
  inbox: '/v1/spaces/{spaceId}/engage_inboxes',
  inboxViews: '/v1/spaces/{spaceId}/engage_inbox_views',
} as const;

export class InboxApiService extends AbstractModelApiService {
  protected readonly apiPrefix: string = InboxApiPrefix.inbox;

  fetchItems(spaceId: string, query?: object) {
    return this.api.get<Data<unknown[]>>(this.apiPrefix, { spaceId }, query).pipe(toItems());
  }

  create(spaceId: string, item: object) {
    return this.api.post<unknown>(this.apiPrefix, { spaceId }, item);
  }

  itemById(spaceId: string, id: string) {
    return this.api.get<unknown>(`${this.apiPrefix}/{id}`, { spaceId, id });
  }

  updateItem(spaceId: string, id: string, item: object) {
    return this.api.put<unknown>(`${this.apiPrefix}/{id}`, { spaceId, id }, item);
  }

  updateItemVisibility(spaceId: string, id: string, visible: boolean) {
    return this.api.put<unknown>(`${this.apiPrefix}/{id}/visibility`, { spaceId, id }, { visible });
  }

  delete(spaceId: string, id: string) {
    return this.api.delete<unknown>(`${this.apiPrefix}/{id}`, { spaceId, id });
  }

  conversations(spaceId: string, id: string, request: ConversationListRequest) {
    const path = `${this.apiPrefix}/{id}/conversations`;
    return this.api.post<ApiListResponse<Conversation>>(path, { spaceId, id }, { ...request, ...DETAILED });
  }

  updateOrder(spaceId: string, order: object) {
    return this.api.put<unknown>(`${this.apiPrefix}_weights`, { spaceId }, order);
  }
}

/** Saved views over the inboxes. */
export class InboxViewApiService extends InboxApiService {
  protected override readonly apiPrefix = InboxApiPrefix.inboxViews;
}

interface RuleProposalRequest {
  /** The member's wish in words. */
  query: string;
  type: NonNullable<Rule['type']>;
  timezone: string;
  currentRule?: unknown;
}

/** Automation rules. */
export class RuleApiService extends AbstractModelApiService {
  getRules(spaceId: string) {
    return this.api.get<Data<Rule[]>>('/v1/spaces/{spaceId}/rules', { spaceId }).pipe(toItems());
  }

  getOrganizationRules(organizationId: string, query?: object) {
    return this.api
      .get<Data<Rule[]>>('/v1/organizations/{organizationId}/rules', { organizationId }, query)
      .pipe(toItems());
  }

  createRule(spaceId: string, rule: object) {
    return this.api.post<Rule>('/v1/spaces/{spaceId}/rules', { spaceId }, rule);
  }

  getRule(ruleId: string) {
    return this.api.get<Rule>('/v1/rules/{ruleId}', { ruleId });
  }

  updateRule(ruleId: string, rule: object) {
    return this.api.put<Rule>('/v1/rules/{ruleId}', { ruleId }, rule);
  }

  deleteRule(ruleId: string) {
    return this.api.delete<unknown>('/v1/rules/{ruleId}', { ruleId });
  }

  /** Takes the ids of the space's rules in their new order. */
  updateRuleWeights(spaceId: string, weights: string[]) {
    return this.api.post<unknown>('/v1/spaces/{spaceId}/rule_weights', { spaceId }, { weights });
  }

  getDataSources(spaceId: string, type?: string) {
    const path = '/v1/spaces/{spaceId}/rules_available_data_sources';
    return this.api.get<Data<unknown[]>>(path, { spaceId }, { type }).pipe(toItems());
  }

  getEventTypes(spaceId: string, type?: string) {
    return this.api.get<unknown>('/v1/spaces/{spaceId}/rule_events', { spaceId }, { type });
  }

  getWatchableFields(spaceId: string, event: string) {
    return this.api
      .get<Data<unknown[]>>('/v1/spaces/{spaceId}/rule_watchable_fields', { spaceId }, { event })
      .pipe(toItems());
  }

  generateRuleFromPrompt(spaceId: string, query: string) {
    const path = '/v1/spaces/{spaceId}/ai/generate/rule_templates/from_user_query';
    return this.api.get<unknown>(path, { spaceId }, { query });
  }

  proposeRule(
    spaceId: string,
    type: RuleProposalRequest['type'],
    query: string,
    timezone: string,
    currentRule?: unknown,
  ) {
    const body: RuleProposalRequest = { query, type, timezone, currentRule };
    return this.api.post<unknown>('/v1/spaces/{spaceId}/ai/rules/propose', { spaceId }, body);
  }

  getTemplates(organizationId: string) {
    return this.api
      .get<Data<unknown[]>>('/v1/organizations/{organizationId}/rule_templates', { organizationId })
      .pipe(toItems());
  }
}

/** Saved replies. */
export class MacrosApiService extends AbstractModelApiService {
  getOrganizationMacros(organizationId: string, spaceIds?: string[]) {
    const path = '/v1/organizations/{organizationId}/macros';
    return this.api.get<Data<Macro[]>>(path, { organizationId }, spaceIds && { spaceIds }).pipe(toItems());
  }

  getById(itemId: string) {
    return this.api.get<Macro>('/v1/macros/{itemId}', { itemId });
  }

  fetchItems(spaceId: string) {
    return this.api.get<Data<Macro[]>>('/v1/spaces/{spaceId}/macros', { spaceId }).pipe(toItems());
  }

  create(spaceId: string, macro: Partial<Macro>) {
    return this.api.post<Macro>('/v1/spaces/{spaceId}/macros', { spaceId }, macro);
  }

  update(itemId: string, macro: Partial<Macro>) {
    return this.api.put<Macro>('/v1/macros/{itemId}', { itemId }, macro);
  }

  delete(itemId: string) {
    return this.api.delete<unknown>('/v1/macros/{itemId}', { itemId });
  }

  createBulk(spaceId: string, form: FormData) {
    return this.api
      .post<Data<Macro[]>>('/v1/spaces/{spaceId}/macros/bulk_upload', { spaceId }, form)
      .pipe(toItems());
  }
}

interface EmailShareRequest {
  externalEmailNotify: { email: string }[];
  [field: string]: unknown;
}

/** The messages of a conversation, and the comments under a post. */
export class ConversationMessagesApiService extends AbstractModelApiService {
  fetchItem(messageId: string) {
    return this.api.get<AssociatedMessage>('/v1/messages/{messageId}', { messageId });
  }

  fetchConversationMessages(conversationId: string, page: ThreadPageRequest) {
    const path = '/v1/conversations/{conversationId}/associated_messages';
    return this.api.post<ApiListResponse<AssociatedMessage>>(path, { conversationId }, page);
  }

  fetchPostMessages(messageId: string) {
    const path = '/v1/messages/{messageId}/post_messages?limit=1000&showPrimaryConversation=true';
    return this.api.get<Data<AssociatedMessage[]>>(path, { messageId }).pipe(toItems());
  }

  resyncPostComments(messageId: string) {
    return this.api.post<unknown>('/v1/messages/{messageId}/post_messages_resync', { messageId });
  }

  fetchChildMessages(messageId: string) {
    return this.api
      .get<Data<AssociatedMessage[]>>('/v1/messages/{messageId}/children_messages?limit=1000', { messageId })
      .pipe(toItems());
  }

  // Without `messageIds` the following five change every message below the given one.

  bulkMove(engageInboxId: string, messageId: string, messageIds?: string[]) {
    return this.changeChildren(messageId, { messageIds, engageInboxId });
  }

  bulkAssign(assignedTo: Assignee | null, messageId: string, messageIds?: string[]) {
    return this.changeChildren(messageId, { messageIds, assignedTo });
  }

  bulkClose(messageId: string, messageIds?: string[]) {
    return this.changeChildren(messageId, { messageIds, newState: 'CLOSE' });
  }

  bulkHide(messageId: string, messageIds?: string[]) {
    return this.changeChildren(messageId, { messageIds, action: 'HIDE' });
  }

  bulkActions(messageId: string, action: object, messageIds?: string[]) {
    return this.changeChildren(messageId, { messageIds, ...action });
  }

  /** Runs the steps of a saved reply. */
  macroActions(messageId: string, actions: MacroAction[], macroId?: string) {
    const path = '/v1/messages/{messageId}/execute_actions';
    return this.api.post<AssociatedMessage>(path, { messageId }, { actions, macroId });
  }

  updateEnrichments(itemId: string, sentiment: string) {
    const body = { enrichments: { sentiment } };
    return this.api.put<AssociatedMessage>('/v1/messages/{itemId}', { itemId }, body);
  }

  updateMessageAction(id: string, data: MessageActionData) {
    return this.api.post<AssociatedMessage>('/v1/messages/{id}/action', { id }, data);
  }

  deleteMessage(id: string) {
    return this.api.delete<unknown>('/v1/messages/{id}', { id });
  }

  shareConversationViaEmail(conversation: string, request: EmailShareRequest) {
    const externalEmailNotify = request.externalEmailNotify.map(({ email }) => email);
    const path = '/v1/conversations/{conversation}/send_email';
    return this.api.post<unknown>(path, { conversation }, { ...request, externalEmailNotify });
  }

  private changeChildren(messageId: string, body: object) {
    return this.api.post<unknown>('/v1/messages/{messageId}/children_bulk_action', { messageId }, body);
  }
}

export class ConversationSummaryApiService extends AbstractModelApiService {
  fetchItem(id: string) {
    return this.api.get<{ completionText: string }>('/v1/conversations/{id}/ai/transform/summarize', { id });
  }
}

export const ENGAGE_SERVICES = [
  ContactApiService,
  ConversationApiService,
  EngageBrandKeywordApiService,
  EngageFolderApiService,
  InboxApiService,
  InboxViewApiService,
  RuleApiService,
  MacrosApiService,
  ConversationMessagesApiService,
  ConversationSummaryApiService,
];
