import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { PostPreview } from '@/ui/publish/post/previews/PostPreview';
import { PageAppbar } from '@/ui/shared/page/PageAppbar';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import { useComposePagePostPreviews } from '../form/ComposePageProvider';
import type { ComposeStackParamList } from './composeSteps';

/** The post as each channel will publish it. */
export const PreviewTabPage = ({ navigation }: NativeStackScreenProps<ComposeStackParamList, 'Preview'>) => {
  const { formatMessage } = useIntl();
  const postPreviews = useComposePagePostPreviews();
  return (
    <>
      <PageAppbar
        title={formatMessage({ id: 'createPostPage.previews.title' })}
        onBackPress={() => navigation.goBack()}
      />
      <ScreenWrapper contentContainerStyle={styles.page}>
        <PostPreview value={postPreviews} />
      </ScreenWrapper>
    </>
  );
};

const styles = StyleSheet.create({ page: { padding: 16 } });
