import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { NotesText } from '@/ui/shared/notes/NotesText';
import { PageAppbar } from '@/ui/shared/page/PageAppbar';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { useComposePageViolations } from '../form/ComposePageProvider';
import type { ComposeStackParamList } from './composeSteps';

type Props = NativeStackScreenProps<ComposeStackParamList, 'Violations'>;

/** The rules that the post breaks. */
export const ViolationsTabPage = ({ navigation }: Props) => {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const violations = useComposePageViolations() ?? [];
  return (
    <>
      <PageAppbar
        title={formatMessage({ id: 'createPostPage.violations.title' })}
        onBackPress={() => navigation.goBack()}
      />
      <ScreenWrapper contentContainerStyle={styles.page}>
        <Text variant="titleMedium">{formatMessage({ id: 'createPostPage.violations.description' })}</Text>
        {violations.map(({ title }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: two channels can break the same rule
          <View key={index} style={styles.row}>
            <TlWebIcon name="circle" size={6} color={colors.onSurface} style={styles.bullet} />
            <NotesText text={title || formatMessage({ id: 'error.default' })} style={styles.title} />
          </View>
        ))}
      </ScreenWrapper>
    </>
  );
};

const styles = StyleSheet.create({
  page: { padding: 16, gap: 16 },
  row: { flexDirection: 'row', gap: 12 },
  bullet: { marginTop: 8 },
  title: { flex: 1 },
});
