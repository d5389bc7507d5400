import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { FaultBoundary } from '@/ui/shared/feedback/FaultBoundary';
import { Text } from '@/ui/shared/Text';

const Unshown = () => <Text style={styles.notice}>{useIntl().formatMessage({ id: 'error.default' })}</Text>;
const drawUnshown = () => <Unshown />;

/** A post that cannot be drawn leaves the others, and the page around them, alone. */
export const PostBoundary = ({ value, children }: { value: unknown; children: ReactNode }) => (
  <FaultBoundary value={value} fallback={drawUnshown}>
    {children}
  </FaultBoundary>
);

const styles = StyleSheet.create({ notice: { padding: 12 } });
