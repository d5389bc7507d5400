/*
 * Lays out the options of a film for YouTube in one block. The form hook turns the stored extras
 * into a full inner record, and field gives each control its value and handlers by the name of the
 * option. Category and Playlist also get the channel, because their lists are read from it. The
 * age question is mounted only while madeForKids is not set.
 */
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import {
  getYouTubeExtrasInitialValue,
  getYouTubeExtrasV1OuterToInner,
} from '@/shared/compose/networks/youTube';
import type { YouTubeExtras } from '@/shared/records/networkOptions';
import type { SocialProfile } from '@/shared/records/profile';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { Caption, Subheading } from '@/ui/shared/Caption';
import { Divider } from '@/ui/shared/Divider';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useBlockForm } from '../../controls/useBlockForm';
import { AgeRestricted, MadeForKids } from './audience';
import { Category } from './Category';
import { Embeddable, NotifySubscribers } from './checkboxes';
import { License, PrivacyStatus } from './choices';
import { type NamedRecord, Playlist } from './Playlist';
import { Tags } from './Tags';

interface Props {
  value?: YouTubeExtras | null;
  /**
   * Gets the extras as a whole and not the one option that changed.
   */
  onChange: (value: YouTubeExtras) => void;
  disabled?: boolean;
  /** A post goes to one channel at most: the first of them. */
  profiles?: readonly SocialProfile[];
}

/**
 * No option may be missing here, and playlists are plain records of id and name. The casts below
 * assert this shape without checking it, so a new option needs an initial value in the shared
 * helpers too.
 */
type Inner = Required<Omit<YouTubeExtras, 'playlist'>> & { playlist: NamedRecord[] };

/**
 * Made once for the module, so the form is given the same defaults on each render.
 */
const DEFAULTS = getYouTubeExtrasInitialValue({}) as Inner;
/**
 * Kept outside the component so that its identity does not change between renders.
 */
const toInner = (extras: YouTubeExtras | null | undefined) =>
  getYouTubeExtrasV1OuterToInner(extras, {}) as Inner;

/** What YouTube wants to know of a film. */
export const Youtube = deepMemo(({ value, onChange, disabled, profiles }: Props) => {
  const { formatMessage } = useIntl();
  const { values, field } = useBlockForm<YouTubeExtras | null | undefined, Inner>({
    value,
    onChange: onChange as (value: YouTubeExtras | null | undefined) => void,
    disabled,
    defaultValues: DEFAULTS,
    outerToInner: toInner,
  });
  // Undefined while no channel is chosen; Category and Playlist then read nothing and offer empty
  // lists. Another first channel makes both read anew.
  const profile = profiles?.[0];
  return (
    <View style={styles.block}>
      <BlockTitle left="youtube" title={formatMessage({ id: 'compose.youtube.blockTitle' })} />
      <Tags {...field('youTubeTags')} />
      <Category {...field('category')} profile={profile} />
      <PrivacyStatus {...field('privacyStatus')} />
      <Playlist {...field('playlist')} profile={profile} />
      <License {...field('license')} />
      <View>
        <Subheading accessibilityRole="header" style={styles.text}>
          {formatMessage({ id: 'compose.youtube.audience.title' })}
        </Subheading>
        <Caption style={styles.text}>{formatMessage({ id: 'compose.youtube.madeForKids.caption' })}</Caption>
        <MadeForKids {...field('madeForKids')} />
        {!values.madeForKids && (
          <>
            <Caption style={styles.text}>
              {formatMessage({ id: 'compose.youtube.ageRestricted.caption' })}
            </Caption>
            <AgeRestricted {...field('ageRestricted')} />
          </>
        )}
      </View>
      <Divider />
      <Embeddable {...field('embeddable')} />
      <NotifySubscribers {...field('notifySubscribers')} />
    </View>
  );
});

const styles = StyleSheet.create({ block: { gap: 8 }, text: { paddingHorizontal: 16, paddingTop: 8 } });
