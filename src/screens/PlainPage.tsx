import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import type { PlainMessageId } from '@/i18n/messageTypes';
import { useIntl } from '@/i18n/useIntl';
import { PageAppbar } from '@/ui/shared/page/PageAppbar';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import { Text } from '@/ui/shared/Text';

interface Props {
  title: PlainMessageId;
  /** A tab has nothing to go back to. */
  isTab?: boolean;
  text?: string;
}

/** Stands in for a screen that is still to come, and says which. */
export const PlainPage = ({ title, isTab = false, text }: Props) => {
  const navigation = useNavigation();
  const { formatMessage } = useIntl();
  const name = formatMessage({ id: title });
  return (
    <>
      {!isTab && <PageAppbar title={name} onBackPress={navigation.goBack} />}
      <ScreenWrapper contentContainerStyle={styles.page}>
        <Text variant="headlineSmall" style={styles.text}>
          {name}
        </Text>
        {text && <Text style={styles.text}>{text}</Text>}
      </ScreenWrapper>
    </>
  );
};

const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 24 },
  text: { textAlign: 'center' },
});
