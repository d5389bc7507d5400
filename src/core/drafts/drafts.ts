import type { NoteDraft, PrivateReplyDraft, ReplyDraft } from '@/shared/records/draft';
import { Draft } from './Draft';

interface DraftValues {
  reply: ReplyDraft;
  note: NoteDraft;
  /** Of a message; the others belong to conversations and contacts. */
  privateReply: PrivateReplyDraft;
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
};

const keyOf = (recordId: string, kind: DraftKind) => `${recordId}/${kind}`;

export const isDraftKey = (key: string) => /\/(reply|note|privateReply)$/.test(key);

/**
 * Every unsent text, by its record. They belong to the member who wrote them: as long as it is not known whose texts
 * the device keeps, those stay hidden, and new ones are held in memory.
 */
export class DraftStore {
  // biome-ignore lint/suspicious/noExplicitAny: each kind has a value of its own
  private drafts = new Map<string, Draft<any>>();
  private memberId?: string;
  private isOpen = false;

  of<Kind extends DraftKind>(recordId: string, kind: Kind): Draft<DraftValues[Kind]> {
    const key = keyOf(recordId, kind);
    const held = this.drafts.get(key);
    if (held) return held;
    const draft = new Draft<DraftValues[Kind]>(key, EMPTIED[kind]);
    this.drafts.set(key, draft);
    if (this.isOpen) draft.keep();
    else draft.hide();
    return draft;
  }

  /** For whoever signs in. The texts of another member are gone from memory at once. */
  enter(memberId: string) {
    if (memberId === this.memberId) return;
    const left = [...this.drafts.values()];
    this.drafts = new Map();
    this.memberId = memberId;
    this.isOpen = false;
    for (const draft of left) draft.drop();
  }

  /** What the device keeps is known to be the member's own. */
  open() {
    if (this.isOpen) return;
    this.isOpen = true;
    for (const draft of this.drafts.values()) draft.keep();
  }

  isOpenTo(memberId: string) {
    return this.isOpen && this.memberId === memberId;
  }
}

export const drafts = new DraftStore();
