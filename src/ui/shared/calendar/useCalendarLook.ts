import { useMemo } from 'react';
import { useTextScale } from '../theme/textScale';
import { useTheme } from '../theme/useTheme';
import { useCalendarTheme } from './useCalendarTheme';

/** As large as a finger. They reach over the gaps, as the library reckons with a row height of its own. */
const DAY = { width: 44, height: 44, marginVertical: -6 };
/** The round mark of the chosen day is smaller than what can be touched. */
const RIM = 3;
/** The library reckons with 24 points for the handle that folds the month. */
const HANDLE_ROOM = 24;
/** What the library reckons with for a week. */
const WEEK_ROOM = 46;
/** All below the head of a folded calendar. */
export const FOLDED_HEIGHT = WEEK_ROOM + HANDLE_ROOM;
/** As large as a finger, it reaches over what stands below. The calendar needs that much more room at its end. */
export const HANDLE_OVERHANG = 44 - HANDLE_ROOM;

/** The calendar's theme in the type and the shapes of the kit. The library draws it in fixed sizes. */
export const useCalendarLook = () => {
  const theme = useCalendarTheme();
  const { colors, fonts } = useTheme();
  const textScale = useTextScale();
  return useMemo(() => {
    const { fontFamily } = fonts.bodyLarge;
    const daySize = Math.round(15 * Math.min(textScale, 1.3));
    const background = colors.surface2;
    // A bar of 32 by 4 inside a border that nobody sees.
    const handle = {
      width: 72,
      height: 44,
      borderWidth: 20,
      borderRadius: 22,
      borderColor: background,
      backgroundColor: theme.expandableKnobColor,
    };
    const handleRow = {
      position: 'absolute',
      left: 0,
      right: 0,
      bottom: -HANDLE_OVERHANG,
      alignItems: 'center',
      backgroundColor: background,
    };
    return {
      ...theme,
      calendarBackground: background,
      // Days of the month before or after stand in the same week, and are as much in use.
      textDisabledColor: colors.onSurfaceVariant,
      disabledDotColor: theme.dotColor,
      todayDotColor: theme.dotColor,
      textDayFontFamily: fontFamily,
      textDayFontSize: daySize,
      textDayFontWeight: '400' as const,
      textDayStyle: { lineHeight: 20, marginTop: 12 - RIM },
      textMonthFontFamily: fontFamily,
      textMonthFontSize: Math.round(16 * Math.min(textScale, 1.3)),
      textMonthFontWeight: '500' as const,
      textDayHeaderFontFamily: fontFamily,
      textDayHeaderFontSize: Math.round(12 * Math.min(textScale, 1.3)),
      textDayHeaderFontWeight: '500' as const,
      todayButtonFontFamily: fontFamily,
      todayButtonFontWeight: '500' as const,
      'stylesheet.day.basic': {
        base: { ...DAY, alignItems: 'center', borderWidth: RIM, borderColor: 'transparent' },
        selected: {
          backgroundColor: theme.selectedDayBackgroundColor,
          borderColor: background,
          borderRadius: DAY.width / 2,
        },
        todayText: { color: theme.todayTextColor, fontWeight: '700' },
      },
      'stylesheet.calendar.header': {
        arrow: { padding: 0 },
        header: {
          flexDirection: 'row',
          alignItems: 'center',
          justifyContent: 'space-between',
          paddingHorizontal: 4,
        },
      },
      stylesheet: { expandable: { main: { knob: handle, knobContainer: handleRow } } },
    };
  }, [theme, colors, fonts, textScale]);
};
