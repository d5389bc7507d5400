/*
 * Lets the member tick any number of the channel's playlists in a bottom sheet. The list comes
 * from useChannelList and the ticks from the value, matched by id. A press adds or removes one
 * record and hands the whole new list to onChange; the closed field shows the names joined into
 * one phrase.
 */
import { useCallback } from 'react';
import { StyleSheet } from 'react-native';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { YoutubeApiService } from '@/api/socialNetworkServices';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useBottomSheetListContentContainerStyle } from '@/ui/shared/selectList/bottomSheetListStyles';
import { SelectBase } from '@/ui/shared/selectList/SelectBase';
import { SelectFlatList } from '@/ui/shared/selectList/SelectFlatList';
import { useNewestValue } from '@/ui/shared/selectList/useNewestValue';
import { BottomSheet } from '@/ui/shared/sheet/BottomSheet';
import { useBottomSheet } from '@/ui/shared/sheet/useBottomSheet';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';
import { useChannelList } from './useChannelList';

/**
 * The name is stored with the id, so the closed field can be written before the channel's list has
 * come.
 */
export type NamedRecord = { id: string; name: string };
type Props = ComposeFieldProps<NamedRecord[]> & { profile?: { id: string } };

/**
 * One shared array, so that a missing value is the same reference on each render.
 */
const NONE: NamedRecord[] = [];
const SNAP_POINTS = ['90%'];

/** The playlists of the channel that the film joins. */
export const Playlist = deepMemo(({ value, onChange, disabled, profile }: Props) => {
  const { formatList, formatMessage } = useIntl();
  const youtubeApi = useApiService(YoutubeApiService);
  const profileId = profile?.id;
  // Depends on the channel and not on the value: a tick must not start a new read, which would
  // empty the open list under the member's finger.
  const read = useCallback(() => youtubeApi.getPlaylists(profileId ?? ''), [youtubeApi, profileId]);
  const playlists = useChannelList<NamedRecord>(profileId ? read : undefined);
  const { ref, present } = useBottomSheet();
  const contentContainerStyle = useBottomSheetListContentContainerStyle();
  const title = formatMessage({ id: 'compose.youtube.playlist.title' });
  const chosen = value ?? NONE;
  // By their ids: a stored post holds records of its own.
  const isChosen = ({ id }: NamedRecord) => chosen.some((playlist) => playlist.id === id);
  // Toggle goes through an updater and not through chosen, which is as old as the last render; two
  // quick taps then both count.
  const change = useNewestValue(chosen, onChange);
  const toggle = (playlist: NamedRecord) =>
    change((playlists) => {
      // The length tells whether the playlist was there. From [a, b], a press on b leaves [a],
      // which is shorter, so that is the result; a press on c leaves both, so c is added at the
      // end.
      const others = playlists.filter(({ id }) => id !== playlist.id);
      return others.length < playlists.length ? others : [...playlists, playlist];
    });
  return (
    <>
      <SelectBase
        label={title}
        value={formatList(
          chosen.map(({ name }) => name),
          { type: 'conjunction' },
        )}
        placeholder={formatMessage({ id: 'compose.youtube.playlist.placeholder' })}
        disabled={disabled}
        onPress={present}
        style={styles.field}
      />
      <BottomSheet ref={ref} title={title} snapPoints={SNAP_POINTS} contentHeight={false}>
        <SelectFlatList
          data={playlists}
          disabled={disabled}
          itemChecked={isChosen}
          onChange={toggle}
          keyExtractor={({ id }: NamedRecord) => id}
          renderItem={({ item, ...row }) => ({
            title: item.name,
            isChecked: row.isChecked,
            disabled: row.disabled,
            onPress: row.onPress,
          })}
          contentContainerStyle={contentContainerStyle}
        />
      </BottomSheet>
    </>
  );
});

const styles = StyleSheet.create({ field: { marginHorizontal: 16 } });
