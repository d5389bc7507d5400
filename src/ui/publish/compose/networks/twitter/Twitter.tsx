/*
 * Shows the options of an X post as a column of blocks, each mounted only where the flags allow
 * it. The flags follow from the link, the media, the thread and the quoted or reposted tweet. The
 * form hook stands between the stored extras and the controls: it holds the inner values, hands
 * each control its field, and sends changes out through innerToOuter.
 */
import { getTwitterExtrasFlags, getTwitterExtrasInnerToOuter } from '@/shared/compose/networks/twitter';
import type { MediaEntity } from '@/shared/records/media';
import type { TwitterExtras } from '@/shared/records/networkOptions';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Blocks } from '../../controls/Blocks';
import { useBlockForm } from '../../controls/useBlockForm';
import type { LocationOption } from '../../location/LocationSearch';
import { Location } from './Location';
import { MediaTaggedUsers, type TwitterAccount } from './MediaTaggedUsers';
import { Poll } from './Poll';
import { ReplySettings } from './ReplySettings';

interface Props {
  value?: TwitterExtras | null;
  onChange: (value: TwitterExtras) => void;
  disabled?: boolean;
  spaceId: string;
  medias?: readonly MediaEntity[];
  link?: string | null;
  /** Whether the post is one part of a thread. */
  isThreadedTweet?: boolean;
}

/**
 * The two omitted options are edited as the records their pickers work with, so they need turning
 * back before they are stored.
 */
type Inner = Omit<TwitterExtras, 'location' | 'mediaTaggedUsers'> & {
  location?: LocationOption | null;
  mediaTaggedUsers?: TwitterAccount[] | null;
};

/** What X wants to know of a post. */
export const Twitter = deepMemo(
  ({ value, onChange, disabled, spaceId, medias, link, isThreadedTweet }: Props) => {
    // Asked without the tweet ids, because those come out of the form and the form needs its
    // surroundings first.
    const room = getTwitterExtrasFlags({ link, medias });
    const { values, field } = useBlockForm<TwitterExtras | null | undefined, Inner>({
      value,
      onChange: onChange as (value: TwitterExtras | null | undefined) => void,
      disabled,
      innerToOuter: (inner) => getTwitterExtrasInnerToOuter(inner, { link, medias }),
      surroundings: room.canTagUsers ? 'pictures' : room.canAddPoll && 'text',
    });
    const { quotedTweet, retweetTweet } = values;
    // Asked again with the form's own values, so that a quoted or reposted tweet can change which
    // blocks show.
    const { canTagUsers, canAddLocation, canAddPoll, canChangeReplySettings } = getTwitterExtrasFlags({
      link,
      medias,
      isThreadedTweet,
      quotedTweet,
      retweetTweet,
    });
    return (
      <Blocks>
        {canTagUsers && <MediaTaggedUsers {...field('mediaTaggedUsers')} spaceId={spaceId} />}
        {canAddLocation && <Location {...field('location')} spaceId={spaceId} />}
        {canAddPoll && <Poll value={values.poll} />}
        {canChangeReplySettings && <ReplySettings {...field('replySettings')} />}
      </Blocks>
    );
  },
);
