import type { TweetType } from '@/shared/constants/TwitterConstants';
import type { AttachedPost } from '@/shared/records/attachedPost';
import { snapshotOf } from '@/shared/utils/snapshotOf';
import { removeFirst, writeComposeV2ActiveContent, writeComposeV2GlobalContent } from './contents';
import { type ComposeV2Content, type ComposeV2FormValue, findChannel } from './value';

export interface ComposeV2AttachedPostTransition {
  type: TweetType;
  tweet: AttachedPost;
}

/** A post with another one attached has no poll. */
const applyAttachedTweet = (
  twitterOptions: ComposeV2Content['twitterOptions'],
  { tweet, type }: ComposeV2AttachedPostTransition,
) => ({ ...twitterOptions, poll: null, [type]: tweet });

/** Quotes, answers or repeats a post, which takes the place of the media and the link. */
export const applyComposeV2AttachedPostTransition = (
  content: ComposeV2Content,
  transition: ComposeV2AttachedPostTransition,
): ComposeV2Content => {
  const { link, text, twitterOptions } = content;
  const textBeside = typeof link === 'string' ? removeFirst(text, link) : text;
  return snapshotOf({
    ...content,
    text: transition.type === 'retweetTweet' ? '' : textBeside,
    mediaIds: [],
    link: null,
    linkSettingsExtras: [],
    twitterOptions: applyAttachedTweet(twitterOptions, transition),
  });
};

/** For one X channel; or for all of them, where the other networks keep the text, the media and the link. */
export const applyComposeV2AttachedPostSwitch = (
  value: ComposeV2FormValue,
  profileId: string | null | undefined,
  twitterProfileIds: readonly string[],
  transition: ComposeV2AttachedPostTransition,
): ComposeV2FormValue => {
  if (profileId) {
    if (!twitterProfileIds.includes(profileId)) return value;
    const own = findChannel(value, profileId)?.content ?? value.globalContent;
    return writeComposeV2ActiveContent(
      value,
      profileId,
      applyComposeV2AttachedPostTransition(own, transition),
    );
  }
  if (twitterProfileIds.length === 0) return value;
  return writeComposeV2GlobalContent(value, (globalContent) => ({
    ...globalContent,
    twitterOptions: applyAttachedTweet(globalContent.twitterOptions, transition),
  }));
};
