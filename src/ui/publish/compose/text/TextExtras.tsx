import { StyleSheet, View } from 'react-native';
import type { ComposeFormInnerValue } from '@/shared/compose/formConverters';
import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { ComposeFormValue } from '@/shared/records/composeValue';
import type { SocialProfile } from '@/shared/records/profile';
import { deepMemo } from '@/ui/shared/deepMemo';
import type { ComposeFieldProps } from '../shared/ComposeFieldProps';
import { PendingCount } from './PendingCount';
import { PostTextInput } from './PostTextInput';

/** What the service has counted for the preview of one channel. */
export interface PreviewMetadata {
  profile?: Pick<SocialProfile, 'network' | 'isTwitterLongFormEnabled'> | null;
  textLength?: number | null;
  /** What it counted. */
  counted?: Pick<ComposeFormValue, 'text' | 'link'>;
}

interface Props extends ComposeFieldProps<ComposeFormInnerValue['postText']> {
  socialNetwork?: SocialNetwork;
  link?: string | null;
  metadata?: readonly PreviewMetadata[];
}

/** The text of a post and its length. */
export const TextExtras = deepMemo(({ socialNetwork, link, metadata = [], ...field }: Props) => {
  const preview = socialNetwork && metadata.find(({ profile }) => profile?.network === socialNetwork);
  const { counted = { text: field.value?.text, link } } = preview ?? {};
  // The number of an earlier text would stand still while the member writes.
  const isCounted = counted.text === field.value?.text && (counted.link || null) === (link || null);
  return (
    <View>
      <PostTextInput {...field} />
      <View style={styles.toolbar}>
        <PendingCount
          text={field.value?.text}
          textLength={isCounted ? preview?.textLength : undefined}
          link={link}
          socialNetwork={socialNetwork}
          isTwitterLongFormEnabled={preview?.profile?.isTwitterLongFormEnabled}
        />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  toolbar: { flexDirection: 'row', justifyContent: 'flex-end', paddingHorizontal: 16 },
});
