import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { EmptyState } from '@/ui/shared/feedback/EmptyState';

/** Stands in place of a list that could not be loaded: an empty one would say that nobody has written. */
export const ListErrorState = deepMemo(({ onRetry }: { onRetry: () => void }) => {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.page}>
      <EmptyState
        title={formatMessage({ id: 'project.section.engageInbox.list.error.description' })}
        actionTitle={formatMessage({ id: 'project.section.engageInbox.list.retry' })}
        onAction={onRetry}
      />
    </View>
  );
});

const styles = StyleSheet.create({ page: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
