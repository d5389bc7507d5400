import { View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import {
  getTikTokExtrasInitialValue,
  getTikTokExtrasV1InnerToOuter,
  getTikTokExtrasV1OuterToInner,
} from '@/shared/compose/networks/tikTok';
import type { MediaEntity } from '@/shared/records/media';
import type { Member } from '@/shared/records/member';
import type { TikTokExtras } from '@/shared/records/networkOptions';
import type { SocialProfile } from '@/shared/records/profile';
import type { UserGroup } from '@/shared/records/userGroup';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PaperHelperText } from '@/ui/shared/textInput/PaperHelperText';
import { Blocks } from '../../controls/Blocks';
import { CheckboxField } from '../../controls/CheckboxBlock';
import { useBlockForm } from '../../controls/useBlockForm';
import { IsDeliveryTypeNotification } from '../../shared/IsDeliveryTypeNotification';
import { MobileNotifyUsers } from '../../shared/MobileNotifyUsers';
import { InviteLink } from './InviteLink';
import { PostTitle } from './PostTitle';
import { ReverseCheckbox } from './ReverseCheckbox';

interface Props {
  value?: TikTokExtras | null;
  onChange: (value: TikTokExtras) => void;
  disabled?: boolean;
  medias?: readonly MediaEntity[];
  profiles?: readonly SocialProfile[];
  users: readonly Member[];
  groups: readonly UserGroup[];
}

type Inner = ReturnType<typeof toInner>;

const toInner = (extras: TikTokExtras | null | undefined) => getTikTokExtrasV1OuterToInner(extras, {});
const DEFAULTS: Inner = getTikTokExtrasInitialValue({});

/** What TikTok wants to know of a film or of pictures. */
export const Tiktok = deepMemo(({ value, onChange, disabled, medias, users, groups }: Props) => {
  const { formatMessage } = useIntl();
  const isPhotoPost = medias?.[0]?.isPhoto === true;
  const { values, field } = useBlockForm<TikTokExtras | null | undefined, Inner>({
    value,
    onChange: onChange as (value: TikTokExtras | null | undefined) => void,
    disabled,
    defaultValues: DEFAULTS,
    outerToInner: toInner,
    innerToOuter: (inner) => getTikTokExtrasV1InnerToOuter(inner, isPhotoPost),
    surroundings: isPhotoPost ? 'pictures' : !!medias?.length && 'film',
  });
  return (
    <Blocks>
      <View>
        <BlockTitle left="tiktok" title={formatMessage({ id: 'compose.tiktok.blockTitle' })} />
        <ReverseCheckbox
          {...field('disableComment')}
          label={formatMessage({ id: 'compose.tiktok.comment.label' })}
        />
        {isPhotoPost ? (
          <>
            <CheckboxField
              {...field('autoAddMusic')}
              label={formatMessage({ id: 'compose.tiktok.addMusic.label' })}
            />
            <PostTitle {...field('title')} label={formatMessage({ id: 'compose.tiktok.postTitle.label' })} />
          </>
        ) : (
          <>
            <ReverseCheckbox
              {...field('disableDuet')}
              label={formatMessage({ id: 'compose.tiktok.duet.label' })}
            />
            <ReverseCheckbox
              {...field('disableStitch')}
              label={formatMessage({ id: 'compose.tiktok.stitch.label' })}
            />
            <CheckboxField
              {...field('isAiGenerated')}
              label={formatMessage({ id: 'compose.tiktok.aiGenerated.label' })}
            />
          </>
        )}
      </View>
      <View>
        <BlockTitle left="tiktok" title={formatMessage({ id: 'compose.tiktok.promotionalContent.title' })} />
        <CheckboxField
          {...field('isBrandOrganic')}
          label={formatMessage({ id: 'compose.tiktok.isBrandOrganic.label' })}
          description={formatMessage({ id: 'compose.tiktok.isBrandOrganic.hint' })}
        />
        <CheckboxField
          {...field('isBrandedContent')}
          label={formatMessage({ id: 'compose.tiktok.isBrandedContent.label' })}
          description={formatMessage({ id: 'compose.tiktok.isBrandedContent.hint' })}
        />
        <PaperHelperText>{formatMessage({ id: 'compose.tiktok.promotionalContent.hint' })}</PaperHelperText>
        {!isPhotoPost && values.isBrandedContent && <InviteLink {...field('ttoInviteLink')} />}
      </View>
      <IsDeliveryTypeNotification {...field('isDeliveryTypeNotification')} socialNetwork="tiktok" />
      {values.isDeliveryTypeNotification && (
        <MobileNotifyUsers {...field('mobileNotifyUsers')} users={users} groups={groups} />
      )}
    </Blocks>
  );
});
