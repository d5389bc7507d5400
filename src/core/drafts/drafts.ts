import { onStoredElsewhere } from '@/platform/otherTabs';
import type { Contact } from '@/shared/records/contact';
import type {
  DeletionDraft,
  NoteDraft,
  PrivateReplyDraft,
  RejectionDraft,
  ReplyDraft,
  UnsavedEdit,
} from '@/shared/records/draft';
import type { UnansweredDecision } from '@/shared/records/postDecision';
import { Draft } from './Draft';
import { Errands } from './Errands';
import { KeptRecord } from './KeptRecord';
import { MediaTexts } from './MediaTexts';
import { PostOutbox } from './PostOutbox';
import { removeEmptyDrafts } from './removeEmptyDrafts';
import { UnsentNote } from './UnsentNote';

interface DraftValues {
  reply: ReplyDraft;
  note: NoteDraft;
  /** This and the next one are of a message; the others belong to conversations and contacts. */
  privateReply: PrivateReplyDraft;
  deletion: DeletionDraft;
  /** Of a post. */
  rejection: RejectionDraft;
}

export type DraftKind = keyof DraftValues;

export const EMPTY_REPLY = {
  type: 'comment',
  text: '',
  prependContacts: [],
  excludeReplyUserIds: [],
  actions: [],
  medias: [],
} satisfies ReplyDraft;

/** What stays of each kind once it was sent. A reply falls back to the channel that its record prefers. */
const EMPTIED: DraftValues = {
  reply: EMPTY_REPLY,
  note: { text: '', medias: [] },
  privateReply: { text: '' },
  deletion: { text: '' },
  rejection: { rejectionReason: '', text: null },
};

const keyOf = (recordId: string, kind: DraftKind) => `${recordId}/${kind}`;

export const isDraftKey = (key: string) =>
  /\/(reply|note|privateReply|deletion|rejection|edit|contactEdit|mediaTexts|decision|sentPosts|errands|openLibrary)$/.test(
    key,
  );

/**
 * Every unsent text, by its record. They belong to the member who wrote them: as long as it is not known whose texts
 * the device keeps, those stay hidden, and new ones are held in memory.
 */
export class DraftStore {
  // biome-ignore lint/suspicious/noExplicitAny: each kind has a value of its own
  private records = new Map<string, KeptRecord<any>>();
  private memberId?: string;
  /** Until somebody says that they may be another member's, as the app does when it starts. */
  isOpen = true;

  constructor() {
    onStoredElsewhere(({ key, before, after }) => this.records.get(key ?? '')?.follow(before, after));
  }

  of<Kind extends DraftKind>(recordId: string, kind: Kind): Draft<DraftValues[Kind]> {
    if (kind === 'note') return this.noteOf(recordId) as never;
    return this.hold(keyOf(recordId, kind), (key) => new Draft<DraftValues[Kind]>(key, EMPTIED[kind]));
  }

  noteOf(recordId: string): UnsentNote {
    return this.hold(keyOf(recordId, 'note'), (key) => new UnsentNote(key, EMPTIED.note));
  }

  /** Of a picture or film. */
  textsOf(mediaId: string): MediaTexts {
    return this.hold(`${mediaId}/mediaTexts`, (key) => new MediaTexts(key));
  }

  /** Of a space, or of a post that is edited or copied. */
  outboxOf(recordId: string): PostOutbox {
    return this.hold(`${recordId}/sentPosts`, (key) => new PostOutbox(key));
  }

  /** What the member has changed of a stored post, or of a copy of it, and not saved yet. */
  editOf(recordId: string): KeptRecord<{ unsaved?: UnsavedEdit }> {
    return this.hold(`${recordId}/edit`, (key) => new KeptRecord(key));
  }

  /** What the member has changed of a contact, and not saved yet. */
  contactEditOf(contactId: string): KeptRecord<{ unsaved?: Partial<Contact> }> {
    return this.hold(`${contactId}/contactEdit`, (key) => new KeptRecord(key));
  }

  /** The last one about a post. Before the same goes out again, somebody has to look. */
  decisionOn(postId: string): KeptRecord<{ unanswered?: UnansweredDecision }> {
    return this.hold(`${postId}/decision`, (key) => new KeptRecord(key));
  }

  /** Of the member who is signed in now. By the time that something fails, it may be another one. */
  get errands(): Errands {
    return this.hold('member/errands', (key) => new Errands(key));
  }

  /** For whoever signs in. The texts of another member are gone from memory at once. */
  enter(memberId: string) {
    if (memberId === this.memberId) return;
    const left = [...this.records.values()];
    this.records = new Map();
    this.memberId = memberId;
    this.isOpen = false;
    for (const record of left) record.drop();
  }

  /** What the device keeps may be another member's. */
  close() {
    this.isOpen = false;
  }

  /** What the device keeps is known to be the member's own. */
  open() {
    if (this.isOpen) return;
    this.isOpen = true;
    for (const record of this.records.values()) record.keep();
    removeEmptyDrafts((key) => this.records.has(key)).catch(() => {});
  }

  /** Where no member is ever named, the next page asks the device again. */
  leave(record: KeptRecord<object>) {
    const isLeft = this.isOpen && this.memberId === undefined && record.viewers === 0;
    if (isLeft && this.records.get(record.key) === record) this.records.delete(record.key);
  }

  isOpenTo(memberId: string) {
    return this.isOpen && this.memberId === memberId;
  }

  // biome-ignore lint/suspicious/noExplicitAny: each kind has a value of its own
  private hold<Held extends KeptRecord<any>>(key: string, make: (key: string) => Held): Held {
    const held = this.records.get(key);
    if (held) return held as Held;
    const record = make(key);
    this.records.set(key, record);
    if (this.isOpen) record.keep();
    else record.hide();
    return record;
  }
}

export const drafts = new DraftStore();
