import { useEffect, useState } from 'react';
import { RefreshControl, StyleSheet, View } from 'react-native';
import { ActivityIndicator } from '../feedback/ActivityIndicator';

export interface ListLoadingProps {
  loading?: boolean;
  onRefresh?: (() => void) | null;
}

/** What a list adds to itself to show that it loads, and a pull from the top that loads anew. */
export const useListLoading = ({ loading = false, onRefresh }: ListLoadingProps, isEmpty: boolean) => {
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
  const indicator =
    loading && !isPulled ? (
      <View style={isEmpty ? styles.emptyList : styles.endOfList}>
        <ActivityIndicator />
      </View>
    ) : null;
  return {
    indicator,
    refreshControl: onRefresh ? <RefreshControl refreshing={isPulled} onRefresh={refresh} /> : undefined,
  };
};

const styles = StyleSheet.create({
  emptyList: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 32 },
  endOfList: { alignItems: 'center', padding: 16 },
});
