import { useMemo } from 'react';
import { useTheme } from '../theme/useTheme';

/** The calendar library's theme in the app's colours. */
export const useCalendarTheme = () => {
  const { colors } = useTheme();
  return useMemo(
    () => ({
      selectedDayTextColor: colors.onPrimaryContainer,
      selectedDotColor: colors.onPrimaryContainer,
      selectedDayBackgroundColor: colors.primaryContainer,
      todayTextColor: colors.primary,
      todayButtonTextColor: colors.onPrimary,
      dotColor: colors.primary,
      arrowColor: colors.onPrimary,
      expandableKnobColor: colors.onSurfaceVariant,
      dayTextColor: colors.onSurface,
      monthTextColor: colors.onSurface,
      agendaTodayColor: colors.onPrimary,
      agendaKnobColor: colors.onSurfaceVariant,
      agendaDayTextColor: colors.secondary,
      agendaDayNumColor: colors.secondary,
      calendarBackground: colors.inverseOnSurface,
      backgroundColor: colors.surface,
      reservationsBackgroundColor: colors.surface,
      textSectionTitleColor: colors.tertiary,
      textSectionTitleDisabledColor: colors.secondary,
      textDisabledColor: colors.surfaceDisabled,
    }),
    [colors],
  );
};
