import { View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { LinkSettingsItem } from '@/shared/records/composeValue';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Link } from './Link';
import { Preview } from './Preview';

interface Props {
  /** One for each channel. */
  value?: readonly LinkSettingsItem[] | null;
  link: string;
  onRemove: () => void;
  disabled?: boolean;
}

/** The post's link and the card that it becomes. */
export const LinkSettingsExtras = deepMemo(({ value, link, onRemove, disabled }: Props) => {
  const { formatMessage } = useIntl();
  const shown = value?.find(({ linkSettings }) => linkSettings?.canCustomize) ?? value?.[0];
  return (
    <View>
      <BlockTitle left="link" title={formatMessage({ id: 'compose.linkExtras.title' })} />
      <Link value={link} onRemove={onRemove} disabled={disabled} />
      {shown?.linkSettings && <Preview link={link} value={shown.linkSettings} />}
    </View>
  );
});
