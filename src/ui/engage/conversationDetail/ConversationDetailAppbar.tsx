import { deepMemo } from '@/ui/shared/deepMemo';
import { PageAppbar } from '@/ui/shared/page/PageAppbar';
import { AppbarTitle, type AppbarTitleProps } from './AppbarTitle';

interface Props extends AppbarTitleProps {
  onBackPress: () => void;
}

/** The header of an open conversation. */
export const ConversationDetailAppbar = deepMemo(({ onBackPress, ...title }: Props) => (
  <PageAppbar onBackPress={onBackPress}>
    <AppbarTitle {...title} />
  </PageAppbar>
));
