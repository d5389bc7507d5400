/*
 * Opens a sheet that lists the places a medium can come from, and reports the one chosen through
 * onSelected. A row takes one of two paths: the device's library is asked directly through
 * pickFromLibrary, while other sources open a second sheet with their own list inside
 * PickerListWrapper. Apart from these, a pick that was interrupted for the same record is looked
 * for when the component mounts, and reported in the same way.
 */
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { useLogger } from '@/core/logger/logger';
import { useIntl } from '@/i18n/useIntl';
import { MediaConstants } from '@/shared/constants/MediaConstants';
import type { MediaType } from '@/shared/records/media';
import { MediaHelper, type MediaPicker } from '@/shared/utils/media/MediaHelper';
import { deepMemo } from '../deepMemo';
import { SnackbarDuration, useSnackbar } from '../feedback/useSnackbar';
import { TlWebIcon } from '../icon/TlWebIcon';
import { SelectBottomSheet } from '../selectList/SelectBottomSheet';
import { SelectListItem } from '../selectList/SelectListItem';
import { BottomSheetV2 } from '../sheet/BottomSheetV2';
import { AssetManagerPickerList } from './AssetManagerPickerList';
import { FreeImagesPickerList } from './FreeImagesPickerList';
import { takeInterruptedPick } from './interruptedPick';
import type { PickedMedia } from './PickedMedia';
import { type PickerListProps, PickerListWrapper } from './PickerListWrapper';
import { pickFromLibrary } from './pickFromLibrary';
import { SuggestedMediaPickerList } from './SuggestedMediaPickerList';

interface Props {
  /** The space whose collected media are offered. */
  spaceId: string;
  /** Whose media they are to be, also if the system ends the app behind its photo library. */
  recordId?: string;
  onSelected: (picked: PickedMedia) => void;
  /** Nothing can be added now. */
  disabled?: boolean;
  /** The kinds that can be used. */
  mediaTypes?: readonly MediaType[];
  /** The post's link, whose pictures are offered first. */
  link?: string | null;
  /** Draws the control that opens the sheet. */
  anchor?: (props: { onPress: () => void }) => ReactNode;
  bottomSheetTitle?: string;
}

/**
 * Pickers that go to the device's library, with the kind to ask for. A type listed here never
 * reaches SOURCE_LISTS, since renderPicker looks here first.
 */
const LIBRARY_KINDS: Partial<Record<MediaPicker['type'], 'photo' | 'video'>> = {
  imageUpload: 'photo',
  videoUpload: 'video',
};

/**
 * The list to show for each of the other pickers. Each entry takes the choice from
 * PickerListWrapper and adds what it needs from the props, such as the link or the space.
 */
const SOURCE_LISTS: Partial<
  Record<MediaPicker['type'], (choice: PickerListProps, props: Props) => ReactNode>
> = {
  suggestedMedia: (choice, { link }) => link && <SuggestedMediaPickerList {...choice} link={link} />,
  freeImages: (choice) => <FreeImagesPickerList {...choice} mediaType="photo" />,
  giphy: (choice) => <FreeImagesPickerList {...choice} mediaType="gif" />,
  assetManager: (choice, { spaceId }) => <AssetManagerPickerList {...choice} spaceId={spaceId} />,
};

/**
 * A picker type found in neither table is left out, as its row would open an empty sheet. A new
 * source therefore needs an entry in one of them.
 */
const isOffered = ({ type }: MediaPicker) => type in LIBRARY_KINDS || type in SOURCE_LISTS;

/** Lets a member choose one medium for a reply or a post, from wherever it lies. */
export const MediaPickerBottomSheet = deepMemo((props: Props) => {
  const { recordId, onSelected, disabled, link, anchor, bottomSheetTitle } = props;
  const { mediaTypes = MediaConstants.MEDIA_TYPES } = props;
  const logger = useLogger();
  const { formatMessage } = useIntl();
  const [, tellFailure] = useSnackbar(formatMessage({ id: 'media.pickers.failed' }), {
    duration: SnackbarDuration.LONG,
  });
  // Lets the effect below call the latest onSelected without listing it, so a new callback on a
  // render does not start the lookup again.
  const select = useEffectEvent(onSelected);
  // Waits while the picker is disabled or has no record, and runs once that changes. A failed
  // lookup stays silent, as the member has asked for nothing yet. Unmounting or a change of record
  // ends the subscription, so a late result cannot go to the wrong record.
  useEffect(() => {
    if (disabled || recordId === undefined) return;
    const looking = takeInterruptedPick(recordId).subscribe({ next: select, error: () => {} });
    return () => looking.unsubscribe();
  }, [disabled, recordId]);
  const title = bottomSheetTitle ?? formatMessage({ id: 'media.pickers.title' });

  // Builds the row for one source. dismiss closes the outer sheet, so both paths receive it.
  const renderPicker = ({ type, icon, mediaType }: MediaPicker, dismiss: () => void) => {
    const label = formatMessage({ id: 'media.pickers.items.label' }, { type });
    // Takes its press handler as an argument because it serves both paths: it starts the library
    // pick, or acts as the anchor that opens the inner sheet. A picker with a mediaType is
    // disabled when that kind is not accepted, so with only "photo" allowed a "gif" picker is
    // greyed out; one without a mediaType stays enabled.
    const renderRow = (onPress: () => void) => (
      <SelectListItem
        title={label}
        left={(slot) => <TlWebIcon {...slot} name={icon} />}
        right={(slot) => <TlWebIcon {...slot} name="navigate-next" />}
        disabled={!!mediaType && !mediaTypes.includes(mediaType)}
        onPress={onPress}
      />
    );
    // What both library kinds share; only the media type is added at the press. Failures there end
    // in the snackbar.
    const library = { recordId, logger, onSelected, onFail: tellFailure, dismiss };
    const libraryKind = LIBRARY_KINDS[type];
    if (libraryKind) {
      return renderRow(() => pickFromLibrary({ ...library, mediaType: libraryKind }));
    }
    return (
      <BottomSheetV2 title={label} contentHeight={false} snapPoints={['90%']} anchor={renderRow}>
        <PickerListWrapper
          render={(choice) => SOURCE_LISTS[type]?.(choice, props)}
          onSelect={(picked) => {
            // Reports the pick before the sheets close.
            onSelected(picked);
            // The sheet of the source closes together with this one.
            dismiss();
          }}
        />
      </BottomSheetV2>
    );
  };

  return (
    <SelectBottomSheet
      mode={anchor ? 'custom' : 'button'}
      base={anchor ?? title}
      bottomSheetTitle={title}
      items={(link ? MediaHelper.ALL_MEDIA_PICKERS : MediaHelper.PICKERS).filter(isOffered)}
      itemKeyExtractor={({ type }) => type}
      renderItem={({ item, dismiss }) => renderPicker(item, dismiss)}
    />
  );
});
