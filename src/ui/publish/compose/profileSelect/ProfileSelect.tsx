/*
 * Joins the line of chosen channels with the sheet in which they are ticked. Both are fed from the
 * same list props, so a change that the parent takes over shows in the line and in the ticks
 * alike. The selection itself is the parent's; only the sheet's opening is handled here.
 */
import { useCallback } from 'react';
import { Keyboard, ScrollView, type StyleProp, type ViewStyle } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import type { SpaceMembership } from '@/shared/records/space';
import { filterSocialProfilesByValue } from '@/shared/utils/channelLists';
import { deepMemo } from '@/ui/shared/deepMemo';
import { BottomSheet } from '@/ui/shared/sheet/BottomSheet';
import { useBottomSheet } from '@/ui/shared/sheet/useBottomSheet';
import { Label } from './Label';
import { SelectionList, type SelectionListProps } from './SelectionList';

interface Props extends SelectionListProps {
  membership?: SpaceMembership | null;
  style?: StyleProp<ViewStyle>;
}

const SNAP_POINTS = ['90%'];
/**
 * Stands in for a missing value without a new array on each render.
 */
const NONE: string[] = [];

/** The channels that a new post goes to. */
export const ProfileSelect = deepMemo(({ style, membership: _unused, ...list }: Props) => {
  const { formatMessage } = useIntl();
  const { ref, present } = useBottomSheet();
  // The insets pad the scrolled content and not the sheet, so rows can pass under the screen's
  // edge while the last one still scrolls clear of it.
  const { bottom, left, right } = useSafeAreaInsets();
  const open = useCallback(() => {
    // An open keyboard covers half of the channels, and takes the first tap on one for itself.
    Keyboard.dismiss();
    present();
  }, [present]);
  return (
    <>
      <Label
        selectedProfiles={filterSocialProfilesByValue(list.profiles, list.value ?? NONE, list.valueProperty)}
        onAddPress={open}
        disabled={list.disabled}
        style={style}
      />
      <BottomSheet
        ref={ref}
        title={formatMessage({ id: 'compose.profileSelect.chooseProfile' })}
        snapPoints={SNAP_POINTS}
        contentHeight={false}
      >
        <ScrollView
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={{ paddingBottom: bottom, paddingLeft: left, paddingRight: right }}
        >
          <SelectionList {...list} />
        </ScrollView>
      </BottomSheet>
    </>
  );
});
