import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { EmptyState } from '@/ui/shared/feedback/EmptyState';

/** Stands in place of posts that could not be loaded: nothing at all would say that there are none. */
export const PostsErrorState = ({ onRetry }: { onRetry: () => void }) => {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.page}>
      <EmptyState
        title={formatMessage({ id: 'planner.loadFailed' }, { failedLoad: 'refresh' })}
        actionTitle={formatMessage({ id: 'tryAgain' })}
        onAction={onRetry}
      />
    </View>
  );
};

const styles = StyleSheet.create({ page: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
