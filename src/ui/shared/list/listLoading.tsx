import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { RefreshControl } from '@/platform/refreshControl';
import { Button } from '../buttons/Button';
import { ActivityIndicator } from '../feedback/ActivityIndicator';
import { useTheme } from '../theme/useTheme';

export interface ListLoadingProps {
  loading?: boolean;
  onRefresh?: (() => void) | null;
  /** The next page could not be loaded: offers to ask for it again, since this is not the end. */
  onRetry?: () => void;
}

/** What a list adds to itself to show that it loads, and a pull from the top that loads anew. */
export const useListLoading = (
  { loading = false, onRefresh, onRetry }: ListLoadingProps,
  { isEmpty, canGrow }: { isEmpty: boolean; canGrow: boolean },
) => {
  const { colors } = useTheme();
  const { formatMessage } = useIntl();
  const [isPulled, setIsPulled] = useState(false);
  useEffect(() => {
    if (!loading) setIsPulled(false);
  }, [loading]);
  useEffect(() => {
    if (!isPulled || loading) return;
    // A caller that does not tell when it loads must not leave the mark turning for ever.
    const timer = setTimeout(() => setIsPulled(false), 1000);
    return () => clearTimeout(timer);
  }, [isPulled, loading]);
  const refresh = () => {
    setIsPulled(true);
    onRefresh?.();
  };
  const indicator = loading && !isPulled ? <ActivityIndicator /> : null;
  return {
    emptyList: isEmpty && indicator ? <View style={styles.emptyList}>{indicator}</View> : null,
    // The end has the same height with and without its mark: a list that changes its length there asks for more at once, and
    // without a network it would never cease to.
    endOfList:
      !isEmpty && (indicator || canGrow) ? (
        <View style={styles.endOfList}>
          {indicator ??
            (onRetry && (
              <Button icon="refresh" onPress={onRetry}>
                {formatMessage({ id: 'project.section.engageInbox.list.retry' })}
              </Button>
            ))}
        </View>
      ) : null,
    refreshControl: onRefresh ? (
      <RefreshControl
        refreshing={isPulled}
        onRefresh={refresh}
        tintColor={colors.primary}
        colors={[colors.primary]}
        progressBackgroundColor={colors.surface3}
      />
    ) : undefined,
  };
};

const styles = StyleSheet.create({
  emptyList: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 32 },
  endOfList: { alignItems: 'center', justifyContent: 'center', height: 56 },
});
