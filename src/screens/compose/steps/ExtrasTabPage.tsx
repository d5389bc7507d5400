import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLogger } from '@/core/logger/logger';
import { useIntl } from '@/i18n/useIntl';
import { pageIconColorRandom } from '@/shared/utils/pageIcon';
import { useAppSelector } from '@/store/core/hooks';
import { approvalWorkflowsSelectors } from '@/store/publish/approvalWorkflows/slice';
import { categoriesSelectors } from '@/store/publish/categories/slice';
import { membersSelectors } from '@/store/workspace/members/slice';
import { organizationSelectors } from '@/store/workspace/organizations/slice';
import { tagsSelectors } from '@/store/workspace/tags/slice';
import { userGroupsSelectors } from '@/store/workspace/userGroups/slice';
import { Approval } from '@/ui/publish/compose/extras/approval/Approval';
import { Scheduler } from '@/ui/publish/compose/extras/scheduler/Scheduler';
import { Visibility } from '@/ui/publish/compose/extras/Visibility';
import { Watchers } from '@/ui/publish/compose/extras/Watchers';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { Button } from '@/ui/shared/buttons/Button';
import { IconButton } from '@/ui/shared/buttons/IconButton';
import { CheckboxItem } from '@/ui/shared/CheckboxItem';
import { Divider } from '@/ui/shared/Divider';
import { PageIcon } from '@/ui/shared/icon/PageIcon';
import { PageAppbar } from '@/ui/shared/page/PageAppbar';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import { ColorSelect } from '@/ui/shared/pickers/ColorSelect';
import { TagSelect } from '@/ui/shared/tags/TagSelect';
import { useIsNarrowerThan } from '@/ui/shared/theme/textScale';
import { useComposePage } from '../form/ComposePageProvider';
import { useComposeField } from '../form/useComposeField';
import { AppbarMenu } from './AppbarMenu';
import type { ComposeStackParamList } from './composeSteps';
import { LostChannelsBar } from './LostChannelsBar';
import { ViolationsBar } from './ViolationsBar';

const FOR_EVERYONE = { visibleToAll: true, userOrGroupIds: [] };

/** "Next" stood where the button that sends stands: a second tap on it, however unhurried, publishes nothing. */
const AFTER_NEXT_MS = 1_000;

/** On a narrower screen, the title beside the button would break inside of its word. */
const NARROWEST_AT_FULL_WIDTH = 300;

/** Says what a press on it does: saves, plans or publishes. */
const SubmitButton = ({
  isHeldBack,
  onShowForm,
}: {
  isHeldBack: boolean;
  onShowForm: (name: string) => void;
}) => {
  const { formatMessage } = useIntl();
  const { onSubmit, submitting, violations, postPreviews, uploadCount, isOpening } = useComposePage();
  const isNarrow = useIsNarrowerThan(NARROWEST_AT_FULL_WIDTH);
  const { value: isDraft } = useComposeField('draft');
  const { value: schedulerExtras } = useComposeField('schedulerExtras');
  const toLabel = () => {
    if (isDraft) return formatMessage({ id: 'createPostPage.submit.save' });
    return schedulerExtras?.scheduler.type === 'NOW'
      ? formatMessage({ id: 'compose.publishNow' })
      : formatMessage({ id: 'createPostPage.submit.send' });
  };
  const isDisabled =
    submitting ||
    isOpening ||
    isHeldBack ||
    uploadCount > 0 ||
    !!violations?.length ||
    postPreviews.length === 0;
  return (
    <Button
      mode="contained"
      compact={isNarrow}
      unseenMs={AFTER_NEXT_MS}
      onPress={() => onSubmit(onShowForm)}
      disabled={isDisabled}
      // Only the ring tells that the button waits for a picture.
      loading={submitting || uploadCount > 0}
    >
      {toLabel()}
    </Button>
  );
};

const SchedulerBlock = ({ disabled }: { disabled: boolean }) => {
  const categories = useAppSelector(categoriesSelectors.active);
  return (
    // The choices of a time take presses at any moment: a post that is just being published would look like a planned one.
    <View pointerEvents={disabled ? 'none' : 'auto'}>
      <Scheduler {...useComposeField('schedulerExtras')} disabled={disabled} categories={categories} />
    </View>
  );
};

const TagsBlock = ({ disabled }: { disabled: boolean }) => {
  const { formatMessage } = useIntl();
  const tags = useAppSelector(tagsSelectors.active);
  const { value, onChange } = useComposeField('tags');
  return (
    <TagSelect
      value={value ?? []}
      onChange={onChange}
      disabled={disabled}
      tags={tags}
      title={formatMessage({ id: 'compose.tags.title' })}
      contentStyle={styles.tags}
    />
  );
};

const ApprovalBlock = ({
  disabled,
  onUnfinished,
}: {
  disabled: boolean;
  onUnfinished: (isUnfinished: boolean) => void;
}) => {
  const { postId } = useComposePage();
  const reviewersEnabled = useAppSelector(organizationSelectors.publishReviewersEnabled);
  const approvalWorkflows = useAppSelector(approvalWorkflowsSelectors.active);
  const users = useAppSelector(membersSelectors.active);
  const groups = useAppSelector(userGroupsSelectors.all);
  return (
    <Approval
      {...useComposeField('approval')}
      disabled={disabled}
      users={users}
      groups={groups}
      approvalWorkflows={approvalWorkflows}
      reviewersEnabled={reviewersEnabled === true}
      isReviewersSettingKnown={useAppSelector(organizationSelectors.areSettingsKnown)}
      editingSavedPost={!!postId}
      onUnfinished={onUnfinished}
    />
  );
};

const PeopleBlocks = ({ disabled }: { disabled: boolean }) => {
  const users = useAppSelector(membersSelectors.active);
  const groups = useAppSelector(userGroupsSelectors.all);
  const { value, ...visibility } = useComposeField('visibility');
  const people = { users, groups, disabled };
  return (
    <>
      <Visibility {...visibility} {...people} value={value ?? FOR_EVERYONE} />
      <Divider />
      <Watchers {...useComposeField('watchers')} {...people} />
    </>
  );
};

const ColorBlock = ({ disabled }: { disabled: boolean }) => {
  const { formatMessage } = useIntl();
  const { value, onChange } = useComposeField('icon');
  const title = formatMessage({ id: 'compose.postColor.bottomSheet.title' });
  // One colour for as long as the post has none.
  const [anyIcon] = useState(pageIconColorRandom);
  const icon = value ?? anyIcon;
  return (
    <ColorSelect
      value={icon}
      onChange={onChange}
      title={title}
      helperText={formatMessage({ id: 'compose.postColor.bottomSheet.desc' })}
      base={({ onPress }) => (
        <BlockTitle
          left={<PageIcon icon={icon} size={24} />}
          title={formatMessage({ id: 'compose.postColor.label' })}
          right={
            <IconButton
              icon="navigate-next"
              accessibilityLabel={title}
              disabled={disabled}
              onPress={onPress}
            />
          }
        />
      )}
    />
  );
};

const DraftBlock = ({ disabled }: { disabled: boolean }) => {
  const { formatMessage } = useIntl();
  const { value, onChange } = useComposeField('draft');
  return (
    <CheckboxItem
      label={formatMessage({ id: 'createPostPage.draft.label' })}
      status={value ? 'checked' : 'unchecked'}
      onPress={() => onChange(!value)}
      disabled={disabled}
    />
  );
};

const Blocks = ({ children }: { children: ReactNode[] }) =>
  children.map((child, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the blocks never change their order
    <View key={index}>
      {index > 0 && <Divider />}
      {child}
    </View>
  ));

/** What does not depend on a network: when the post goes out, who may see it, and the button that sends it. */
export const ExtrasTabPage = ({ navigation }: NativeStackScreenProps<ComposeStackParamList, 'Extras'>) => {
  const { formatMessage } = useIntl();
  const logger = useLogger();
  const { onSubmit, submitting, violations, postPreviews, isOpening } = useComposePage();
  logger.debug('ExtrasTabPage', { onSubmit, submitting, violations });
  const [isApprovalUnfinished, setApprovalUnfinished] = useState(false);
  const isLocked = submitting || isOpening;
  const hasPreviews = postPreviews.length > 0;
  return (
    <>
      <PageAppbar
        title={formatMessage({ id: 'createPostPage.extrasTab.title' })}
        onBackPress={() => navigation.goBack()}
      >
        <SubmitButton
          isHeldBack={isApprovalUnfinished}
          onShowForm={(screen) => navigation.popTo('Form', { screen })}
        />
        <AppbarMenu
          disabled={submitting || !hasPreviews}
          onShowPreview={hasPreviews ? () => navigation.push('Preview') : undefined}
        />
      </PageAppbar>
      <ViolationsBar onShowViolations={() => navigation.navigate('Violations')} />
      <LostChannelsBar />
      <ScreenWrapper contentContainerStyle={styles.page}>
        <Blocks>
          <SchedulerBlock disabled={isLocked} />
          <TagsBlock disabled={isLocked} />
          <ApprovalBlock disabled={isLocked} onUnfinished={setApprovalUnfinished} />
          <PeopleBlocks disabled={isLocked} />
          <ColorBlock disabled={isLocked} />
          <DraftBlock disabled={isLocked} />
        </Blocks>
      </ScreenWrapper>
    </>
  );
};

const styles = StyleSheet.create({
  page: { paddingBottom: 16 },
  tags: { paddingHorizontal: 16, paddingBottom: 8 },
});
