import { Controller } from 'react-hook-form';
import { StyleSheet, View } from 'react-native';
import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { ComposeFormValue } from '@/shared/records/composeValue';
import type { Member } from '@/shared/records/member';
import type { SocialProfile } from '@/shared/records/profile';
import type { Tag } from '@/shared/records/tag';
import type { UrlShortnerDomain } from '@/shared/records/urlShortnerDomain';
import type { UserGroup } from '@/shared/records/userGroup';
import { deepMemo } from '@/ui/shared/deepMemo';
import { extractReactFormControlFieldProps } from '@/ui/shared/form/extractReactFormControlFieldProps';
import { useMediaUploadQueueContainer } from '@/ui/shared/mediaUpload/useMediaUploadQueueContainer';
import { useUploadOwner } from '@/ui/shared/mediaUpload/useUploadOwner';
import { LinkExtras } from '../links/LinkExtras';
import { Media } from '../media/Media';
import type { ComposeFieldProps } from '../shared/ComposeFieldProps';
import { FirstComment } from '../shared/FirstComment';
import { type PreviewMetadata, TextExtras } from '../text/TextExtras';
import { type ComposeFormContext, useComposeForm } from './useComposeForm';

interface Props extends ComposeFieldProps<ComposeFormValue>, ComposeFormContext {
  /** The post that is composed. Whatever is uploaded for it ends up there, also when the member has left. */
  recordId?: string;
  spaceId: string;
  /** Those that the form is for. */
  profiles?: readonly SocialProfile[];
  tags?: readonly Tag[];
  users?: readonly Member[];
  groups?: readonly UserGroup[];
  metadata?: readonly PreviewMetadata[];
  shortenDomains?: readonly UrlShortnerDomain[];
}

/** The content of a post: for all networks, or for one of them. */
export const ComposeForm = deepMemo(
  ({
    value,
    onChange,
    disabled,
    recordId,
    spaceId,
    socialNetwork,
    keepsRemovedLinks,
    profiles = [],
    tags,
    metadata,
    shortenDomains,
    facebookExtras,
    twitterExtras,
    instagramExtras,
    linkedInExtras,
  }: Props) => {
    const postId = useUploadOwner(recordId);
    const formId = `${postId}/${socialNetwork ?? 'global'}`;
    const own = useMediaUploadQueueContainer(formId);
    // What goes up for all networks comes to this one too.
    const shared = useMediaUploadQueueContainer(`${postId}/global`);
    const isUploading = own.queue.length > 0 || shared.queue.length > 0;
    const networks = profiles.map(({ network }) => network as SocialNetwork);
    const { form, flags } = useComposeForm(
      { value, onChange },
      {
        socialNetwork,
        networks,
        isUploading,
        keepsRemovedLinks,
        facebookExtras,
        twitterExtras,
        instagramExtras,
        linkedInExtras,
      },
    );
    const { control } = form;
    const link = form.getValues('linkExtras.link');
    return (
      <View style={styles.column}>
        {flags.showText && (
          <Controller
            control={control}
            name="postText"
            render={({ field }) => (
              <TextExtras
                {...extractReactFormControlFieldProps(field)}
                disabled={disabled}
                socialNetwork={socialNetwork}
                link={link}
                metadata={metadata}
              />
            )}
          />
        )}
        {flags.showPostMedia && (
          <Controller
            control={control}
            name="postMedia"
            render={({ field }) => (
              <Media
                {...extractReactFormControlFieldProps(field)}
                disabled={disabled}
                recordId={formId}
                spaceId={spaceId}
                link={link}
                {...flags.postMediaOptions}
              />
            )}
          />
        )}
        {flags.showLinkExtras && (
          <Controller
            control={control}
            name="linkExtras"
            render={({ field }) => (
              <LinkExtras
                {...extractReactFormControlFieldProps(field)}
                disabled={disabled}
                socialNetwork={socialNetwork}
                tags={tags}
                shortenDomains={shortenDomains}
                textLinks={flags.textLinks}
                hideLink={flags.twitterHasInnerAttachment}
              />
            )}
          />
        )}
        {flags.canShowFirstComment && (
          <Controller
            control={control}
            name="fComment"
            render={({ field }) => (
              <FirstComment
                {...extractReactFormControlFieldProps(field)}
                disabled={disabled}
                socialNetwork={socialNetwork}
              />
            )}
          />
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({ column: { gap: 8 } });
