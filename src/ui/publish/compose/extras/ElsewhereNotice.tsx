import { View } from 'react-native';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { Unsupported } from '../shared/Unsupported';

interface Props {
  /** What a stored post carries of the option, if anything. */
  value: unknown;
  icon: string;
  title: string;
  children: string;
}

/** Tells that the post has an option that can only be set elsewhere. It goes out as it is. */
export const ElsewhereNotice = ({ value, icon, title, children }: Props) =>
  value ? (
    <View>
      <BlockTitle left={icon} title={title} />
      <Unsupported>{children}</Unsupported>
    </View>
  ) : null;
