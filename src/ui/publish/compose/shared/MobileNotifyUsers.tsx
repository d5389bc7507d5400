import { View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Member } from '@/shared/records/member';
import type { UserGroup } from '@/shared/records/userGroup';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PaperHelperText } from '@/ui/shared/textInput/PaperHelperText';
import { UserOrGroupsSelect, type UserOrGroupsSelectProps } from '../controls/UserOrGroupsSelect';
import type { ComposeFieldProps } from './ComposeFieldProps';

type Props = ComposeFieldProps<string[]> &
  Omit<UserOrGroupsSelectProps, keyof ComposeFieldProps<string[]>> & {
    users: readonly Member[];
    groups: readonly UserGroup[];
  };

/** Who is reminded on their phone when it is time to publish the post. */
export const MobileNotifyUsers = deepMemo(
  ({ onBlur: _noText, name: _field, formRef: _noFocus, ...select }: Props) => {
    const { formatMessage } = useIntl();
    return (
      <View>
        <UserOrGroupsSelect {...select} />
        <PaperHelperText>
          {formatMessage({ id: 'compose.instagram.mobileNotifyUsers.helperText' })}
        </PaperHelperText>
      </View>
    );
  },
);
