import { useIntl } from '@/i18n/useIntl';
import type { TargetingExtrasMap } from '@/shared/records/composeValue';
import type { SocialProfile } from '@/shared/records/profile';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ElsewhereNotice } from './ElsewhereNotice';

interface Props {
  value?: TargetingExtrasMap | null;
  /** Never called: an audience is chosen elsewhere. */
  onChange?: (value: TargetingExtrasMap) => void;
  profiles: readonly SocialProfile[];
}

export const FacebookTargeting = ({ value }: { value: TargetingExtrasMap['facebook'] }) => {
  const { formatMessage } = useIntl();
  return (
    <ElsewhereNotice
      value={value}
      icon="target-audience"
      title={formatMessage({ id: 'compose.facebook.targeting.label' })}
    >
      {formatMessage({ id: 'compose.facebook.targeting.unsupported' })}
    </ElsewhereNotice>
  );
};

export const LinkedInTargeting = ({ value }: { value: TargetingExtrasMap['linkedin'] }) => {
  const { formatMessage } = useIntl();
  return (
    <ElsewhereNotice
      value={value}
      icon="target-audience"
      title={formatMessage({ id: 'compose.linkedin.targeting.label' })}
    >
      {formatMessage({ id: 'compose.linkedin.targeting.unsupported' })}
    </ElsewhereNotice>
  );
};

/** For which part of their audience the post is meant. */
export const TargetingExtras = deepMemo(({ value, profiles }: Props) => {
  const has = (wanted: string) => profiles.some(({ network }) => network === wanted);
  return (
    <>
      {has('facebook') && <FacebookTargeting value={value?.facebook} />}
      {has('linkedin') && <LinkedInTargeting value={value?.linkedin} />}
    </>
  );
});
