import type { Service } from '../../service/server';
import type { Form } from './Screen';
import { STORED_POST } from './staging';
import type { Way } from './steps';

/** What one channel is to publish, as the member last saw it. */
export interface Seen {
  channelId: string;
  text: string;
  link: string | null;
  comment: string;
  /** Their names, in order. */
  pictures: string[];
}

interface Submission {
  posts: Seen[];
  way: Way;
  /** As the member saw it. */
  time: string;
  /** All that was written by then, also what no chosen channel was to show. It is let go with the post. */
  draft: string;
  /** Known: each of these posts has to be there. Else it may be, and never twice. */
  isKnown: boolean;
  /** The member was told of an earlier version, and wanted this one too. */
  isAnother?: boolean;
}

export interface Mark {
  mark: string;
  /** Taken away by the member, or never taken by the service. */
  isGone: boolean;
}

const inLondon = new Intl.DateTimeFormat('en-US', {
  timeZone: 'Europe/London',
  year: 'numeric',
  month: '2-digit',
  day: '2-digit',
  hour: 'numeric',
  minute: '2-digit',
});
export const toTime = (instant: string) =>
  inLondon.format(new Date(instant)).replace(',', '').replace(/\s/g, ' ');

/** Wider than any picture that was there before. */
const WIDEST = 5_000;
const STORED = 'a stored picture';

/** Each picture has a width of its own, by which it is known on a page. */
const widthOf = (name: string) => WIDEST + Number(/\d+/.exec(name));
const nameOf = (width: number) => (width < WIDEST ? STORED : `p${width - WIDEST}x.svg`);

/** A picture as a file that a member chooses. */
export const drawPicture = (mark: string) => ({
  name: `${mark}.svg`,
  mimeType: 'image/svg+xml',
  buffer: Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="${widthOf(mark)}" height="9"/>`),
});

/** Keeps count of every word and picture of a member, and of what each channel was to publish. */
export class Ledger {
  /** Each is unlike any other, so that it can be found again. */
  private readonly marks: Mark[] = [];
  private readonly submissions: Submission[] = [];

  constructor(private readonly service: Pick<Service, 'world'>) {
    // Hundreds of posts behind the composer would cost more time than all that is done in it.
    const { posts, postGroups } = service.world;
    for (const post of posts.where(({ id }) => id !== STORED_POST)) {
      post.isDeleted = true;
      posts.remove(post.id);
    }
    for (const { id } of postGroups.all()) postGroups.remove(id);
  }

  /** A new word. */
  write(kind: string, isGone = false): Mark {
    const written = { mark: `${kind}${this.marks.length}x`, isGone };
    this.marks.push(written);
    return written;
  }

  /** What was there, and is so no more, the member has taken away by what they just did. */
  letGo(before: string, after: string) {
    for (const one of this.marks) one.isGone ||= before.includes(one.mark) && !after.includes(one.mark);
  }

  submit(submission: Omit<Submission, 'isKnown'>): Submission {
    const added = { ...submission, isKnown: false };
    this.submissions.push(added);
    return added;
  }

  see(channelId: string, { text, link, comment, pictures }: Form): Seen {
    return { channelId, text, link, comment, pictures: pictures.map(nameOf) };
  }

  namesOf(mediaIds: string[]) {
    const { medias } = this.service.world;
    return mediaIds.map((mediaId) => {
      const { name } = medias.find(({ id }) => id === mediaId)!;
      return name.startsWith('p') ? name : STORED;
    });
  }

  /** Pictures by their names, in whatever names them by id or address. */
  nameMedias(text: string) {
    return this.service.world.medias.reduce(
      (named, { id, name }) => named.replaceAll(`"${id}"`, `"${name}"`),
      text,
    );
  }

  private arrived() {
    return this.service.world.posts.where(({ id }) => id !== STORED_POST);
  }

  /** What has become of all that was written and sent, apart from what is still in the draft. */
  findFaults(draft: string) {
    const faults: string[] = [];
    const arrived = this.arrived();
    const posts = arrived.map(({ channelId, content, isDraft, scheduler, deliveryAt }) => {
      const { text, link, medias = [] } = content;
      const comment = (content as { fComment?: { text?: string } }).fComment?.text ?? '';
      const seen: Seen = {
        channelId,
        text,
        link: (link as string) ?? null,
        comment,
        pictures: this.namesOf(medias),
      };
      const time = scheduler.type === 'SCHEDULED' ? toTime(deliveryAt!) : 'now';
      return this.tell(seen, isDraft ? 'draft' : time);
    });
    const wanted = this.submissions.map(({ posts: seen, way, time, ...how }) => ({
      ...how,
      posts: seen.map((one) => this.tell(one, way === 'draft' ? way : time)),
    }));
    const others = wanted.flatMap(({ isAnother, posts: seen }) => (isAnother ? seen : []));
    for (const { posts: seen, isKnown } of wanted) {
      for (const one of seen) {
        const times = posts.filter((post) => post === one).length;
        const most = 1 + others.filter((other) => other === one).length;
        if (times > most || (isKnown && times === 0)) faults.push(`${one} is there ${times} times`);
      }
    }
    const all = new Set(wanted.flatMap(({ posts: seen }) => seen));
    for (const post of posts) if (!all.has(post)) faults.push(`${post} is as nobody saw it`);
    const published = this.nameMedias(JSON.stringify(arrived));
    wanted.forEach(({ posts: seen }, index) => {
      if (seen.every((one) => posts.includes(one)))
        this.letGo(this.submissions[index]!.draft, JSON.stringify(seen));
    });
    for (const { mark, isGone } of this.marks) {
      if (!isGone && !draft.includes(mark) && !published.includes(mark)) faults.push(`${mark} is lost`);
    }
    return faults;
  }

  private tell(seen: Seen, time: string) {
    return this.nameMedias(
      JSON.stringify([seen.channelId, seen.text, seen.link, seen.comment, seen.pictures, time]),
    );
  }
}
