import { StyleSheet } from 'react-native';
import { FormattedMessage } from '@/i18n/FormattedMessage';
import { CenteredText } from '../CenteredText';

/** Stands for the rows when a search has found none. */
export const NothingFound = () => (
  <CenteredText style={styles.text}>
    <FormattedMessage id="matNgSelect.notFoundText" />
  </CenteredText>
);

const styles = StyleSheet.create({ text: { padding: 24 } });
