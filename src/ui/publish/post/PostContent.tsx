import type { Attachment } from '@/shared/records/attachment';
import type { PublishPost } from '@/shared/records/publishPost';
import {
  getFacebookOptions,
  getInstagramOptions,
  getLinkedInOptions,
  getTwitterOptions,
} from '@/shared/utils/posts/postContent';
import { AiGenerated } from './options/AiGenerated';
import { AttachedTweetPreview } from './options/AttachedTweetPreview';
import { Boosting } from './options/Boosting';
import { Collaborators } from './options/Collaborators';
import { FacebookAudienceTargeting } from './options/FacebookAudienceTargeting';
import { FirstComment } from './options/FirstComment';
import { LinkedInAudienceTargeting } from './options/LinkedInAudienceTargeting';
import { LinkTracking } from './options/LinkTracking';
import { MediaTags } from './options/MediaTags';
import { PaidPartnership } from './options/PaidPartnership';
import { PinPreview } from './options/PinPreview';
import { Poll } from './options/Poll';
import { PostAttachments } from './PostAttachments';
import { PostText } from './PostText';

interface Props {
  value: PublishPost;
  onMediaPreviewOpen?: (media: Attachment[]) => void;
}

type Content = NonNullable<PublishPost['content']>;

const InstagramBlocks = ({ content }: { content: Content }) => {
  const options = getInstagramOptions(content);
  if (!options) return null;
  const { boosting, collaborators, isPaidPartnership, isAiGenerated, mediaTags, productTags } = options;
  const medias = content.medias ?? [];
  return (
    <>
      {boosting && <Boosting value={boosting} />}
      <Collaborators value={collaborators} />
      {isPaidPartnership && <PaidPartnership sponsors={options.brandedContentSponsors ?? []} />}
      {isAiGenerated && <AiGenerated />}
      {mediaTags?.length ? <MediaTags value={mediaTags} medias={medias} isProductTag={false} /> : null}
      {productTags?.length ? <MediaTags value={productTags} medias={medias} isProductTag /> : null}
    </>
  );
};

/** What a post says and shows, and each option that it was composed with. */
export const PostContent = ({ value, onMediaPreviewOpen }: Props) => {
  const { channel, content } = value;
  if (!content) return null;
  const isPin = channel?.network === 'pinterest';
  const twitter = getTwitterOptions(content);
  const facebook = getFacebookOptions(content);
  const linkedIn = getLinkedInOptions(content);
  return (
    <>
      {content.text && !isPin ? (
        <PostText
          text={content.text}
          textEntities={content.textEntities}
          socialNetwork={channel?.network}
          disableLinks
        />
      ) : null}
      {twitter?.poll && <Poll socialNetwork="twitter" value={twitter.poll} />}
      {isPin && <PinPreview value={content} />}
      <PostAttachments attachments={content.attachments} onMediaPreviewOpen={onMediaPreviewOpen} />
      <LinkTracking value={value} />
      {twitter && <AttachedTweetPreview value={twitter} />}
      {facebook?.boosting && <Boosting value={facebook.boosting} />}
      {facebook?.targeting && <FacebookAudienceTargeting value={facebook.targeting} />}
      <Collaborators value={facebook?.collaborators?.map((page) => page?.name)} />
      {linkedIn?.targeting && <LinkedInAudienceTargeting value={linkedIn.targeting} />}
      {linkedIn?.poll && <Poll socialNetwork="linkedin" value={linkedIn.poll} />}
      {content.fComment?.text ? <FirstComment value={content.fComment.text} /> : null}
      <InstagramBlocks content={content} />
    </>
  );
};
