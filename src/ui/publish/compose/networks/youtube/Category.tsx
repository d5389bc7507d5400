/*
 * Lets the member pick one video category from the list that the API gives for a channel. Each
 * list that arrives is held against the present value: a value whose id is not in it gives way to
 * the first entry, or to null when the list is empty. A choice in the sheet goes straight to
 * onChange.
 */
import { useCallback } from 'react';
import { StyleSheet } from 'react-native';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { YoutubeApiService } from '@/api/socialNetworkServices';
import { useIntl } from '@/i18n/useIntl';
import { fillIn } from '@/shared/compose/fillIn';
import type { YouTubeExtras } from '@/shared/records/networkOptions';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';
import { useChannelList } from './useChannelList';

type VideoCategory = NonNullable<YouTubeExtras['category']>;
/**
 * Null can go out as well, for a channel whose list came back empty.
 */
type Props = ComposeFieldProps<VideoCategory, VideoCategory | null> & { profile?: { id: string } };

/** What the film is about. YouTube takes none without one, so the first is chosen until the member chooses another. */
export const Category = deepMemo(({ value, onChange, disabled, profile }: Props) => {
  const { formatMessage } = useIntl();
  const youtubeApi = useApiService(YoutubeApiService);
  const profileId = profile?.id;
  // biome-ignore lint/correctness/useExhaustiveDependencies: another choice is held against the channel's own list anew
  const read = useCallback(
    () => youtubeApi.getCategories(profileId ?? ''),
    [youtubeApi, profileId, value?.id],
  );
  // Without a profile no reader is passed, so nothing is asked and the list stays empty.
  const categories = useChannelList<VideoCategory>(profileId ? read : undefined, (found) => {
    // With ids 1 and 2 found, a value of id 9 becomes category 1, while id 2 is left alone. The
    // new id makes a new read; once an answer holds that id nothing more is changed, so the rounds
    // come to an end.
    if (!found.some(({ id }) => id === value?.id)) fillIn(() => onChange(found[0] ?? null));
  });
  const title = formatMessage({ id: 'compose.youtube.category.title' });
  return (
    <SelectBottomSheet<VideoCategory>
      mode="select"
      // A member's default for new posts tells the id alone.
      base={value?.name || categories.find(({ id }) => id === value?.id)?.name}
      baseProps={{
        label: title,
        placeholder: formatMessage({ id: 'compose.youtube.category.placeholder' }),
        numberOfLines: 2,
        style: styles.field,
      }}
      bottomSheetTitle={title}
      bottomSheetScrollable
      items={categories}
      itemKeyExtractor={({ id }) => id}
      renderItemLabel={({ name }) => name}
      isItemSelected={({ id }) => id === value?.id}
      onItemPress={onChange}
      disabled={disabled}
    />
  );
});

const styles = StyleSheet.create({ field: { marginHorizontal: 16 } });
