import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import type { PlainMessageId } from '@/i18n/messageTypes';
import { useIntl } from '@/i18n/useIntl';
import { CenteredText } from '@/ui/shared/CenteredText';
import { PageAppbar } from '@/ui/shared/page/PageAppbar';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';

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
        <CenteredText variant="headlineSmall">{name}</CenteredText>
        {text && <CenteredText>{text}</CenteredText>}
      </ScreenWrapper>
    </>
  );
};

const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 24 },
});
