import type { Service } from '../../service/server';

export type Kind = 'reply' | 'note' | 'privateReply';

/** A record that texts belong to: a conversation, a contact or a message. */
export interface Place {
  id: string;
  name: string;
  spaceId: string;
}

/** A word or picture of the member. Each is unlike any other, so that it can be found again. */
export interface Piece {
  mark: string;
  place: Place;
  kind: Kind;
  /** Removed by the member, or never taken by the service. */
  isGone?: boolean;
}

export interface Draft {
  text?: string;
  medias?: { id: string }[];
  actions?: { type: string }[];
  excludeReplyUserIds?: string[];
  sendDmLink?: boolean;
  /** Macros of notes that are there, and which may not have run. */
  owed?: unknown[];
}

type Found = { place: Place; kind: Kind; draft: string; arrivals: string[] };

const mediaIdOf = (attachment: unknown) => (attachment as { media: { mediaId: string } }).media.mediaId;

const whereabouts = ({ mark }: Piece, all: Found[]) =>
  all.map(({ place, kind, draft, arrivals }) => ({
    place,
    kind,
    drafts: Number(draft.includes(mark)),
    arrivals: arrivals.filter((text) => text.includes(mark)).length,
  }));

const isNowhere = (piece: Piece, all: Found[]) =>
  whereabouts(piece, all).every(({ drafts, arrivals }) => drafts + arrivals === 0);

/** Keeps count of everything that the member has written, and finds it again. */
export class Ledger {
  readonly pieces: Piece[] = [];
  private readonly homes = new Map<string, Pick<Found, 'place' | 'kind'>>();

  constructor(
    private readonly service: Service,
    /** What the device keeps under these keys. */
    private readonly read: (keys: string[]) => Promise<Draft[]>,
  ) {}

  nextMark(ending = '.') {
    return `w${this.pieces.length}${ending}`;
  }

  /** Looks for texts there from now on. */
  watch(place: Place, kind: Kind) {
    this.homes.set(`${place.id}/${kind}`, { place, kind });
  }

  add(mark: string, place: Place, kind: Kind, isGone = false) {
    this.watch(place, kind);
    this.pieces.push({ mark, place, kind, isGone });
  }

  async draft({ id }: Place, kind: Kind) {
    const [draft] = await this.read([`${id}/${kind}`]);
    return draft;
  }

  namesOf(mediaIds: string[]) {
    return mediaIds.map(
      (mediaId) => this.service.world.medias.find(({ id }) => id === mediaId)?.name ?? mediaId,
    );
  }

  /** Those that are up. */
  async attached(place: Place) {
    const ids = ((await this.draft(place, 'reply')).medias ?? []).map(({ id }) => id);
    return this.namesOf(ids.filter((id) => !id.startsWith('upload:')));
  }

  /** The member has taken back this text. */
  forget(text: string) {
    for (const piece of this.pieces) piece.isGone ||= text.includes(piece.mark);
  }

  /** One was taken back, as the draft tells. What still went up stood behind it in no draft. */
  removePicture(place: Place, before: string[], after: string[]) {
    const removed = before.filter((mark) => !after.includes(mark));
    for (const piece of this.pieces) {
      const { mark, place: home } = piece;
      piece.isGone ||=
        removed.length > 0
          ? removed.includes(mark)
          : home === place && mark.endsWith('.png') && !before.includes(mark);
    }
  }

  async countUnrunMacros() {
    const drafts = await this.read([...this.homes.keys()]);
    return drafts.reduce((sum, { owed = [] }) => sum + owed.length, 0);
  }

  /** All that is kept and all that has arrived, in words and names of pictures. */
  async look(): Promise<Found[]> {
    const drafts = await this.read([...this.homes.keys()]);
    return [...this.homes.values()].map(({ place, kind }, at) => {
      const { text = '', medias = [] } = drafts[at];
      const draft = `${text} ${this.namesOf(medias.map(({ id }) => id))}`;
      return { place, kind, draft, arrivals: this.arrived(place, kind) };
    });
  }

  /** An upload ends with its page or session: a picture that was not attached by then is gone. */
  async endUploads(before: Found[]) {
    const after = await this.look();
    for (const piece of this.pieces.filter(({ mark }) => mark.endsWith('.png'))) {
      piece.isGone ||= isNowhere(piece, before) && isNowhere(piece, after);
    }
  }

  /** Another member has used the device: what was unsent on it is gone. */
  async forgetDrafts() {
    const all = await this.look();
    for (const piece of this.pieces) piece.isGone ||= isNowhere(piece, all);
  }

  /** What the service holds from the member. */
  private arrived({ id }: Place, kind: Kind) {
    const { world } = this.service;
    if (kind === 'note') return (world.entities.get(id)?.stories ?? []).map(({ text }) => text ?? '');
    const answer = world.messages.get(world.messages.get(id)?.privateReplyId ?? '');
    if (kind === 'privateReply') return answer ? [answer.text] : [];
    return world.conversations
      .get(id)!
      .messageIds.map((messageId) => world.messages.get(messageId)!)
      .filter(({ userId }) => userId)
      .map(({ text, attachments = [] }) => text + this.namesOf(attachments.map(mediaIdOf)).join(' '));
  }

  async findFaults() {
    const faults: string[] = [];
    const all = await this.look();
    for (const piece of this.pieces) {
      const { mark, place, kind, isGone } = piece;
      const found = whereabouts(piece, all);
      const home = found.find((one) => one.place.id === place.id && one.kind === kind)!;
      const where = `${mark} of the ${kind} to ${place.name}`;
      if (found.some((one) => one !== home && one.drafts + one.arrivals > 0)) faults.push(`${where} strayed`);
      if (isGone) continue;
      if (home.drafts + home.arrivals === 0) faults.push(`${where} is lost`);
      if (home.arrivals > 1) faults.push(`${where} arrived ${home.arrivals} times`);
      if (home.drafts && home.arrivals) faults.push(`${where} arrived, and is there to be sent again`);
    }
    return faults;
  }

  /** How each text has ended that is not gone. */
  async outcomes() {
    const all = await this.look();
    return this.pieces.flatMap((piece) => {
      const found = whereabouts(piece, all);
      const isKept = found.some(({ drafts }) => drafts > 0);
      const hasArrived = found.some(({ arrivals }) => arrivals > 0);
      if (piece.isGone || isKept === hasArrived) return [];
      return [isKept ? 'still there' : 'sent'];
    });
  }
}
