/*
 * Gives two options of a film as checkboxes, each with a label and a description. The whole field
 * is spread into CheckboxField, so value and handlers reach it unchanged.
 */
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { openExternalUrl } from '@/platform/links';
import { YouTubeConstants } from '@/shared/constants/YouTubeConstants';
import { Button } from '@/ui/shared/buttons/Button';
import { deepMemo } from '@/ui/shared/deepMemo';
import { CheckboxField } from '../../controls/CheckboxBlock';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

/**
 * The button is a sibling of the checkbox and not part of it, so a tap on it opens the page
 * without changing the option. It does not take disabled, so the page can be opened while the
 * option is locked.
 */
export const Embeddable = deepMemo((field: ComposeFieldProps<boolean>) => {
  const { formatMessage } = useIntl();
  return (
    <View>
      <CheckboxField
        {...field}
        label={formatMessage({ id: 'compose.youtube.embeddable.label' })}
        description={formatMessage({ id: 'compose.youtube.embeddable.description' })}
      />
      <Button
        mode="text"
        onPress={() => openExternalUrl(YouTubeConstants.EMBEDDABLE_LEARN_MORE_URL)}
        style={styles.link}
      >
        {formatMessage({ id: 'compose.youtube.embeddable.learnMore' })}
      </Button>
    </View>
  );
});

/**
 * The texts follow the spread, so they win over any of the same name in field.
 */
export const NotifySubscribers = deepMemo((field: ComposeFieldProps<boolean>) => {
  const { formatMessage } = useIntl();
  return (
    <CheckboxField
      {...field}
      label={formatMessage({ id: 'compose.youtube.notifySubscribers.label' })}
      description={formatMessage({ id: 'compose.youtube.notifySubscribers.description' })}
    />
  );
});

// Below the texts of the option, not below its mark.
const styles = StyleSheet.create({ link: { alignSelf: 'flex-start', marginLeft: 40 } });
