import { useEffect, useEffectEvent, useRef } from 'react';
import {
  hasNoRoomForLink,
  NETWORKS_THAT_NEED_MEDIA,
  showFirstComment,
} from '@/shared/compose/composeNetworks';
import { fillIn } from '@/shared/compose/fillIn';
import {
  COMPOSE_FORM_V1_INITIAL_VALUE_INNER,
  type ComposeFormInnerValue,
  composeFormInnerToOuter,
  composeFormOuterToInner,
} from '@/shared/compose/formConverters';
import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { ComposeFormValue } from '@/shared/records/composeValue';
import type {
  FacebookExtras,
  InstagramExtras,
  LinkedInExtras,
  TwitterExtras,
} from '@/shared/records/networkOptions';
import { useFormControl } from '@/ui/shared/form/useFormControl';
import { useTextLinks } from './useTextLinks';
import { followWrittenLink, type WrittenLink } from './writtenLink';

interface Field {
  value?: ComposeFormValue | null;
  onChange: (value: ComposeFormValue) => void;
}

export interface ComposeFormContext {
  /** None: the form for all networks. */
  socialNetwork?: SocialNetwork;
  /** Those of the chosen channels. */
  networks?: readonly SocialNetwork[];
  /** A picture that still goes up counts as one of the post's. */
  isUploading?: boolean;
  /** Null as the link says that a member has removed it, and none is taken for it; else it is only missing. */
  keepsRemovedLinks?: boolean;
  /** Options of the whole post, whatever network the form is for. */
  facebookExtras?: FacebookExtras;
  twitterExtras?: TwitterExtras;
  instagramExtras?: InstagramExtras;
  linkedInExtras?: LinkedInExtras;
}

const getFlags = (
  { linkExtras, postMedia }: ComposeFormInnerValue,
  textLinks: readonly string[],
  {
    socialNetwork,
    networks = [],
    isUploading,
    facebookExtras,
    twitterExtras,
    instagramExtras,
    linkedInExtras,
  }: ComposeFormContext,
) => {
  const hasMedias = isUploading || postMedia.medias.length > 0;
  const hasPostTextLinks = textLinks.length > 0;
  const hasAnyLinks = Boolean(linkExtras.link) || hasPostTextLinks;
  const twitterHasInnerAttachment =
    socialNetwork === 'twitter' && Boolean(twitterExtras?.poll || twitterExtras?.retweetTweet);
  const takers = socialNetwork ? [socialNetwork] : networks;
  const alwaysShowPostMedia =
    takers.length > 0 && takers.every((network) => NETWORKS_THAT_NEED_MEDIA.includes(network));
  const alwaysShowBothMediasAndLink = socialNetwork === 'gmb';
  const alwaysShowLinkExtras = alwaysShowBothMediasAndLink && hasAnyLinks;
  const isNotification =
    socialNetwork === 'instagram' && Boolean(instagramExtras?.isDeliveryTypeNotification);
  const areCommentsDisabled =
    (socialNetwork === 'instagram' && instagramExtras?.disableComments === true) ||
    (socialNetwork === 'linkedin' && linkedInExtras?.disableComments === true);
  return {
    textLinks,
    hasPostTextLinks,
    hasAnyLinks,
    showText: !twitterExtras?.retweetTweet,
    twitterHasInnerAttachment,
    alwaysShowPostMedia,
    alwaysShowBothMediasAndLink,
    alwaysShowLinkExtras,
    showLinkExtras: alwaysShowLinkExtras || hasAnyLinks,
    // Most networks show either media or a link.
    showPostMedia:
      !twitterHasInnerAttachment &&
      (alwaysShowPostMedia || alwaysShowBothMediasAndLink || hasMedias || !linkExtras.link),
    isNotification,
    postMediaOptions: {
      isReel: socialNetwork === 'facebook' && Boolean(facebookExtras?.isReel),
      isNotification,
      socialNetwork,
    },
    canShowFirstComment: showFirstComment(socialNetwork, areCommentsDisabled),
  };
};

/** The content of one form of a post, as its blocks edit it, and which of them are shown. */
export const useComposeForm = ({ value, onChange }: Field, context: ComposeFormContext) => {
  const { socialNetwork, isUploading, keepsRemovedLinks } = context;
  const writtenText = useRef<string>(undefined);
  const form = useFormControl<ComposeFormValue | null | undefined, ComposeFormInnerValue>({
    value,
    onChange: (changed) => {
      writtenText.current = changed?.text;
      // Null would say that a link was removed. Beside a picture none was taken yet.
      const isUndecided = !changed?.link && value?.link === undefined;
      onChange({ ...changed, ...(isUndecided && { link: undefined }) });
    },
    defaultValues: COMPOSE_FORM_V1_INITIAL_VALUE_INNER,
    outerToInner: composeFormOuterToInner,
    innerToOuter: composeFormInnerToOuter,
  });
  const inner = form.watch();
  const { text } = inner.postText;
  const textLinks = useTextLinks(text);

  const written = useRef<WrittenLink>(undefined);
  const isHeldBack = useRef(false);
  const takeLink = useEffectEvent(() => {
    isHeldBack.current = !!isUploading;
    const isWrittenHere = writtenText.current === text;
    const { linkExtras, postMedia } = form.getValues();
    const canTakeLink =
      // A text from elsewhere brings its link along.
      (isWrittenHere || !keepsRemovedLinks || value?.link === undefined) &&
      (socialNetwork === 'gmb' || (!isUploading && postMedia.medias.length === 0)) &&
      !hasNoRoomForLink(socialNetwork, context);
    const link = linkExtras.link || (canTakeLink && textLinks[0]);
    written.current = link ? followWrittenLink(link, text, textLinks, written.current) : undefined;
    const next = written.current?.link;
    if (!next || next === linkExtras.link) return;
    const take = () => form.setValue('linkExtras', { ...linkExtras, link: next });
    // Whoever only looks at a text has changed nothing.
    if (isWrittenHere) take();
    else fillIn(take);
  });
  useEffect(() => {
    const { current } = written;
    if (current?.textLinks === textLinks) {
      written.current = followWrittenLink(current.link, text, textLinks, current);
    }
  }, [text, textLinks]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: other changes of the form take no link
  useEffect(() => {
    takeLink();
  }, [textLinks, socialNetwork]);
  useEffect(() => {
    // The picture may have been called off. A network gets the link with the form for all, as it would have got the picture.
    if (!isUploading && isHeldBack.current && !socialNetwork) takeLink();
  }, [isUploading, socialNetwork]);

  return { form, flags: getFlags(inner, textLinks, context) };
};
