import { Platform } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { Appbar } from '@/ui/shared/page/Appbar';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';

interface Props {
  onShowPreview?: () => void;
  disabled?: boolean;
}

/** What else can be done with the post that is composed. */
export const AppbarMenu = ({ onShowPreview, disabled }: Props) => {
  const { formatMessage } = useIntl();
  const title = formatMessage({ id: 'postDetail.appbar.actionsBottomSheet.title' });
  return (
    <SelectBottomSheet<string>
      mode="custom"
      base={({ onPress }) => (
        <Appbar.Action
          icon={Platform.OS === 'ios' ? 'dots-horizontal' : 'dots-vertical'}
          accessibilityLabel={title}
          disabled={disabled}
          onPress={onPress}
        />
      )}
      bottomSheetTitle={title}
      items={['showPreview']}
      itemLeft={() => 'show-preview'}
      renderItemLabel={() => formatMessage({ id: 'createPostPage.Extras.appbarMenu.showPreview' })}
      onItemPress={() => onShowPreview?.()}
    />
  );
};
