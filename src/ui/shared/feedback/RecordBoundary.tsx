import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { Text } from '../Text';
import { FaultBoundary } from './FaultBoundary';

const Unshown = () => <Text style={styles.notice}>{useIntl().formatMessage({ id: 'error.default' })}</Text>;
const drawUnshown = () => <Unshown />;

/** A conversation, message or post that cannot be drawn leaves the others, and the page around them, alone. */
export const RecordBoundary = ({ value, children }: { value: unknown; children: ReactNode }) => (
  <FaultBoundary value={value} fallback={drawUnshown}>
    {children}
  </FaultBoundary>
);

const styles = StyleSheet.create({ notice: { padding: 12 } });
