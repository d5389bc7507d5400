import { useMemo } from 'react';
import { COMPOSE_SPONSOR_EXTRAS_INITIAL_VALUE } from '@/shared/compose/initialValues';
import type { SponsorExtrasMap } from '@/shared/records/composeValue';
import type { SocialProfile } from '@/shared/records/profile';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useBlockForm } from '../../controls/useBlockForm';
import { type Sponsor, SponsorId } from './SponsorId';

interface Props {
  value?: SponsorExtrasMap | null;
  onChange: (value: SponsorExtrasMap) => void;
  disabled?: boolean;
  spaceId: string;
  profiles: readonly SocialProfile[];
}

/** Whom the networks name as the sponsor of a post. */
export const SponsorExtras = deepMemo(({ value, onChange, disabled, spaceId, profiles }: Props) => {
  const { field } = useBlockForm<SponsorExtrasMap | null | undefined, { facebook: Sponsor | null }>({
    value,
    onChange: onChange as (value: SponsorExtrasMap | null | undefined) => void,
    disabled,
    defaultValues: COMPOSE_SPONSOR_EXTRAS_INITIAL_VALUE as { facebook: null },
  });
  const pages = useMemo(() => profiles.filter(({ network }) => network === 'facebook'), [profiles]);
  return pages.length > 0 && <SponsorId {...field('facebook')} spaceId={spaceId} profiles={pages} />;
});
