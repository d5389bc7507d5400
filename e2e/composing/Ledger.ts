import { entityOf } from '../../service/families/entities';
import type { Service } from '../../service/server';
import type { Post } from '../../service/world/publishRecords';
import { CHANNELS, STORED_POST } from './staging';
import { CHOICES, type Choice, type Network, type Way } from './steps';
import type { Form, Wishes } from './Wishes';

/** What one channel is to publish. */
export interface Wanted extends Form {
  channelId: string;
  choices: Choice[];
}

export interface Submission {
  posts: Wanted[];
  way: Exclude<Way, 'again'>;
  /** As the member saw it. */
  time: string;
  /** All that was written by then, also what no chosen channel was to show. It is let go with the post. */
  draft: string;
  /** Known: each of these posts has to be there. Else it may be, and never twice. */
  isKnown: boolean;
  /** The member was told so. */
  isDone?: boolean;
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
export const nameOfWidth = (width: number) => (width < WIDEST ? STORED : `p${width - WIDEST}x.svg`);

/** What a post shows of the choices. */
const CHOSEN: Record<Choice, (post: Post, tags: readonly unknown[]) => unknown> = {
  approval: ({ approval }) => approval.type === 'USERS',
  onlyMe: ({ visibility }) => visibility && !visibility.visibleToAll,
  tag: (_post, tags) => tags.length > 0,
  noComments: ({ content }) => (content.linkedInOptions as { disableComments?: boolean })?.disableComments,
  fewReplies: ({ content }) =>
    (content.twitterOptions as { replySettings?: string })?.replySettings === 'following',
};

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

  /** Whether anything that was written stands there. */
  isIn(draft: string) {
    return this.marks.some(({ mark }) => draft.includes(mark));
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

  /** Fails if the member is asked about another version where they send the same once more, or have said so before. */
  expectChange(submission: Submission) {
    const tellAll = ({ posts, way, time }: Submission) =>
      posts.map((one) => this.tell(one, way + time)).join();
    const now = tellAll(submission);
    const before = this.submissions.slice(0, this.submissions.indexOf(submission));
    const begin = before.findLastIndex((one) => one.isDone || (one.isAnother && tellAll(one) === now)) + 1;
    if (before.slice(begin).every((one) => tellAll(one) === now)) {
      throw new Error('The member is asked about a post that they have not changed');
    }
  }

  /** The member knows that these did not go up. */
  leaveOut({ posts }: Submission, pictures: readonly Mark[]) {
    const names = pictures.map(({ mark }) => drawPicture(mark).name);
    for (const post of posts) post.pictures = post.pictures.filter((name) => !names.includes(name));
  }

  choicesOf(post: Post) {
    const { taggings } = entityOf(this.service.world, post.id);
    return CHOICES.filter((choice) => CHOSEN[choice](post, taggings));
  }

  want(wishes: Wishes, network: Network): Wanted {
    return { channelId: CHANNELS[network].id, ...wishes.of(network) };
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
    const posts = arrived.map((post) => {
      const { channelId, content, isDraft, scheduler, deliveryAt } = post;
      const { text, link, medias = [] } = content;
      const published: Wanted = {
        channelId,
        text,
        link: (link as string) ?? null,
        comment: (content as { fComment?: { text?: string } }).fComment?.text ?? '',
        pictures: this.namesOf(medias),
        choices: this.choicesOf(post),
      };
      const time = scheduler.type === 'SCHEDULED' ? toTime(deliveryAt!) : 'now';
      return this.tell(published, isDraft ? 'draft' : time);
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

  private tell({ channelId, text, link, comment, pictures, choices }: Wanted, time: string) {
    return this.nameMedias(JSON.stringify([channelId, text, link, comment, pictures, choices, time]));
  }
}
