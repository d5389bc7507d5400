import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { StyleSheet, View } from 'react-native';
import { useIsFocused, useNavigation } from '@/core/hooks/page';
import { useIntl } from '@/i18n/useIntl';
import { useBackButton } from '@/platform/backButton';
import { useAppSelector } from '@/store/core/hooks';
import { profileGroupsSelectors } from '@/store/workspace/profileGroups/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { ProfileSelect } from '@/ui/publish/compose/profileSelect/ProfileSelect';
import { Button } from '@/ui/shared/buttons/Button';
import { SnAvatar } from '@/ui/shared/channels/SnAvatar';
import { Appbar } from '@/ui/shared/page/Appbar';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { useComposePage } from '../form/ComposePageProvider';
import { useComposeField } from '../form/useComposeField';
import { AppbarMenu } from './AppbarMenu';
import type { ComposeStackParamList } from './composeSteps';
import { FormTabs } from './FormTabs';
import { LostChannelsBar } from './LostChannelsBar';
import { SnFormTabPage } from './SnFormTabPage';
import { ONE_CHANNEL_NETWORKS, PROFILE_VALUE_PROPERTY, useFormTabsPage } from './useFormTabsPage';
import { ViolationsBar } from './ViolationsBar';

type Props = NativeStackScreenProps<ComposeStackParamList, 'Form'>;

const doNothing = () => {};

const FormAppbar = ({ navigation }: Pick<Props, 'navigation'>) => {
  const { formatMessage } = useIntl();
  const { submitting, postPreviews, postId } = useComposePage();
  const composer = useNavigation().getParent();
  const hasPreviews = postPreviews.length > 0;
  return (
    <Appbar.Header elevated>
      <Appbar.Action
        icon="close"
        accessibilityLabel={formatMessage({ id: 'kit.close' })}
        disabled={submitting}
        onPress={() => composer?.goBack()}
      />
      <Appbar.Content
        title={formatMessage({
          id: postId ? 'createPostPage.formTab.editPost.title' : 'createPostPage.formTab.createPost.title',
        })}
      />
      <Button mode="contained" onPress={() => navigation.navigate('Extras')}>
        {formatMessage({ id: 'createPostPage.next' })}
      </Button>
      <AppbarMenu
        disabled={submitting || !hasPreviews}
        onShowPreview={hasPreviews ? () => navigation.push('Preview') : undefined}
      />
    </Appbar.Header>
  );
};

const ChannelSelect = ({ profiles }: { profiles: ReturnType<typeof useFormTabsPage>['channels'] }) => {
  const groups = useAppSelector(profileGroupsSelectors.all);
  const membership = useAppSelector(spacesSelectors.membership);
  const { submitting, isOpening } = useComposePage();
  return (
    <ProfileSelect
      {...useComposeField('socialProfiles')}
      disabled={submitting || isOpening}
      profiles={profiles}
      groups={groups}
      membership={membership}
      valueProperty={PROFILE_VALUE_PROPERTY}
      multiDisabledNetworks={ONE_CHANNEL_NETWORKS}
    />
  );
};

/** Where the member chooses channels and writes: once for all networks, and again where one needs something else. */
export const FormTabsPage = ({ navigation }: Props) => {
  const { colors } = useTheme();
  const { postId, submitting } = useComposePage();
  const { channels, profiles, entries, tabProps } = useFormTabsPage();
  useBackButton(useIsFocused() && submitting, doNothing);
  const [edited] = postId ? entries : [];
  return (
    <View style={[styles.page, { backgroundColor: colors.background }]}>
      <FormAppbar navigation={navigation} />
      {tabProps && (
        <>
          <ViolationsBar onShowViolations={() => navigation.navigate('Violations')} />
          <LostChannelsBar />
          {edited ? (
            <>
              <SnAvatar
                {...edited.profiles[0]}
                network={edited.socialNetwork}
                size={36}
                style={styles.channel}
              />
              <SnFormTabPage {...tabProps} {...edited} />
            </>
          ) : (
            <>
              <ChannelSelect profiles={channels} />
              <FormTabs tabProps={tabProps} profiles={profiles} entries={entries} />
            </>
          )}
        </>
      )}
    </View>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 }, channel: { marginHorizontal: 16, marginVertical: 8 } });
