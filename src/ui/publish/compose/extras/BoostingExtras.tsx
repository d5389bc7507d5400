import { useIntl } from '@/i18n/useIntl';
import type { BoostingExtrasMap } from '@/shared/records/composeValue';
import type { SocialProfile } from '@/shared/records/profile';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ElsewhereNotice } from './ElsewhereNotice';

interface Props {
  value?: BoostingExtrasMap | null;
  /** Never called: a post is boosted elsewhere. */
  onChange?: (value: BoostingExtrasMap) => void;
  profiles: readonly SocialProfile[];
}

export const FacebookBoosting = ({ value }: { value: BoostingExtrasMap['facebook'] }) => {
  const { formatMessage } = useIntl();
  return (
    <ElsewhereNotice
      value={value}
      icon="boost-post"
      title={formatMessage({ id: 'compose.facebook.boosting.label' })}
    >
      {formatMessage({ id: 'compose.facebook.boosting.unsupported' })}
    </ElsewhereNotice>
  );
};

/** Whether money makes the post reach more people. */
export const BoostingExtras = deepMemo(({ value, profiles }: Props) =>
  profiles.some(({ network }) => network === 'facebook') ? (
    <FacebookBoosting value={value?.facebook} />
  ) : null,
);
