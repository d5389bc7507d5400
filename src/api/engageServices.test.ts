import type { Observable } from 'rxjs';
import {
  ConversationApiService,
  ConversationMessagesApiService,
  EngageFolderApiService,
  InboxApiService,
  InboxViewApiService,
} from './engageServices';
import type { Injector } from './http/AbstractModelApiService';
import { recordRequests, type SentRequest } from './testing/recordRequests';

/** A row that keeps the class and the call on it together. */
const row = <Service>(
  why: string,
  Service: new (injector: Injector) => Service,
  call: (service: Service) => Observable<unknown>,
  line: string,
  rest: Omit<SentRequest, 'line'> = {},
) => ({ why, send: () => recordRequests(Service, call), request: { line, ...rest } });

const FOLDER = 'POST /v1/spaces/s1/engage/nav_folder_items/f1/bulk_action';

it.each([
  row(
    'opening a conversation may mark it read',
    ConversationApiService,
    (service) => service.getConversation('c1', true),
    'GET /v1/conversations/c1',
    { query: { format: 'detailed', read: true } },
  ),
  row(
    'looking at one does not',
    ConversationApiService,
    (service) => service.getConversation('c1', false),
    'GET /v1/conversations/c1',
    { query: { format: 'detailed' } },
  ),
  row(
    'chosen conversations go by their ids',
    EngageFolderApiService,
    (service) => service.bulkStateChange('s1', 'f1', 'CLOSE', ['c1', 'c2']),
    FOLDER,
    { body: { conversationIds: ['c1', 'c2'], newState: 'CLOSE' } },
  ),
  row(
    'a whole folder goes by its list request',
    EngageFolderApiService,
    (service) => service.bulkAssign('s1', 'f1', { id: 'u1' }, { state: 'OPEN', limit: 50 }),
    FOLDER,
    { body: { state: 'OPEN', limit: 50, assignedTo: { id: 'u1' } } },
  ),
  row(
    'messages below another take the change first',
    ConversationMessagesApiService,
    (service) => service.bulkMove('inbox1', 'm1', ['m2']),
    'POST /v1/messages/m1/children_bulk_action',
    { body: { messageIds: ['m2'], engageInboxId: 'inbox1' } },
  ),
  row(
    'an e-mail goes to plain addresses',
    ConversationMessagesApiService,
    (service) =>
      service.shareConversationViaEmail('c1', { note: 'n', externalEmailNotify: [{ email: 'a@b.example' }] }),
    'POST /v1/conversations/c1/send_email',
    { body: { note: 'n', externalEmailNotify: ['a@b.example'] } },
  ),
  row(
    'inboxes have an order of their own',
    InboxApiService,
    (service) => service.updateOrder('s1', {}),
    'PUT /v1/spaces/s1/engage_inboxes_weights',
    { body: {} },
  ),
  row(
    'and so have inbox views',
    InboxViewApiService,
    (service) => service.updateOrder('s1', {}),
    'PUT /v1/spaces/s1/engage_inbox_views_weights',
    { body: {} },
  ),
])('$why', async ({ send, request }) => expect((await send()).sent).toEqual([request]));
