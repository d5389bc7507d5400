import { useEffect, useEffectEvent } from 'react';
import { useIntl } from '@/i18n/useIntl';
import type { PinterestExtras } from '@/shared/records/composeValue';
import type { SocialProfile } from '@/shared/records/profile';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Blocks } from '../../controls/Blocks';
import { useBlockForm } from '../../controls/useBlockForm';
import { Item, type ProfileBoard } from './Item';
import { PinLink } from './PinLink';
import { PinTitle } from './PinTitle';
import { useFetchBoardsHook } from './useFetchBoardsHook';

interface Props {
  value?: PinterestExtras | null;
  onChange: (value: PinterestExtras) => void;
  disabled?: boolean;
  /** The chosen channels, each of which pins to a board of its own. */
  profiles?: readonly SocialProfile[];
}

type Inner = { pinTitle: string | null; pinLink: string | null; profileBoards: ProfileBoard[] };

const DEFAULTS: Inner = { pinTitle: '', pinLink: '', profileBoards: [] };
const toInner = (extras: PinterestExtras | null | undefined) =>
  ({ ...extras, profileBoards: extras?.profileBoards ?? [] }) as Partial<Inner>;
const NO_PROFILES: SocialProfile[] = [];

/** What Pinterest wants to know of a post. */
export const Pinterest = deepMemo(({ value, onChange, disabled, profiles = NO_PROFILES }: Props) => {
  const { formatMessage } = useIntl();
  const { form, values, field } = useBlockForm<PinterestExtras | null | undefined, Inner>({
    value,
    onChange: onChange as (value: PinterestExtras | null | undefined) => void,
    disabled,
    defaultValues: DEFAULTS,
    outerToInner: toInner,
  });
  const [boards, requestBoards] = useFetchBoardsHook();
  useEffect(() => requestBoards(profiles), [requestBoards, profiles]);

  const matchProfiles = useEffectEvent(() => {
    const { profileBoards, ...pin } = form.getValues();
    const kept = profileBoards.filter((entry) => profiles.some(({ id }) => id === entry.socialProfileId));
    const added = profiles.filter(({ id }) => !profileBoards.some((entry) => entry.socialProfileId === id));
    if (added.length === 0 && kept.length === profileBoards.length) return;
    const entries = added.map(({ id }) => ({ socialProfileId: id, board: null }));
    form.reset({ ...pin, profileBoards: [...kept, ...entries] });
  });
  // One turn later: a stored post brings its channels and their boards at the same time.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the profiles are what it goes by
  useEffect(() => {
    const timer = setTimeout(() => matchProfiles());
    return () => clearTimeout(timer);
  }, [profiles]);

  const { profileBoards } = values;
  const { onChange: changeBoards } = field('profileBoards');
  return (
    <Blocks>
      <BlockTitle left="pinterest" title={formatMessage({ id: 'compose.pinterest.blockTitle' })} />
      <PinTitle {...field('pinTitle')} />
      <PinLink {...field('pinLink')} />
      {profileBoards.map((entry) => {
        const profile = profiles.find(({ id }) => id === entry.socialProfileId);
        return (
          profile && (
            <Item
              key={profile.id}
              value={entry}
              onChange={(changed) =>
                changeBoards(profileBoards.map((other) => (other === entry ? changed : other)))
              }
              profile={profile}
              boards={boards[profile.id]}
              disabled={disabled}
            />
          )
        );
      })}
    </Blocks>
  );
});
