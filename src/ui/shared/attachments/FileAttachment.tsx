import { Image } from 'expo-image';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { Attachment } from '@/shared/records/attachment';
import { LinkButton } from '../buttons/LinkButton';
import { deepMemo } from '../deepMemo';

const PRESENTATION: number = require('../../../../assets/pictures/ppt.png');
const OTHER: number = require('../../../../assets/pictures/g-doc.png');
const FILE_PICTURES: Record<string, number> = {
  'application/pdf': require('../../../../assets/pictures/pdf.png'),
  'application/msword': require('../../../../assets/pictures/doc.png'),
  'application/vnd.openxmlformats-officedocument.wordprocessingml.document': require('../../../../assets/pictures/docx.png'),
  'application/vnd.ms-powerpoint': PRESENTATION,
  'application/vnd.openxmlformats-officedocument.presentationml.presentation': PRESENTATION,
};

export const FileAttachment = deepMemo(({ attachment }: { attachment: Attachment }) => {
  const { height } = useWindowDimensions();
  const { media, title, description } = attachment;
  return (
    <View>
      <Image
        source={FILE_PICTURES[media?.contentType ?? ''] ?? OTHER}
        contentFit="contain"
        style={[styles.picture, { height: height / 4 }]}
      />
      {media?.source ? <LinkButton url={media.source}>{title || description}</LinkButton> : null}
    </View>
  );
});

const styles = StyleSheet.create({ picture: { width: '100%', borderRadius: 4 } });
