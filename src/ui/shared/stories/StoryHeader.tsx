import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Story } from '@/shared/records/story';
import { Avatar } from '../Avatar';
import { TimeAgo } from '../datetime/TimeAgo';
import { Text } from '../Text';
import {
  EntityStoryStyles,
  getActorName,
  getStoryCreatedAt,
  useStoryTypeColor,
  useStoryTypeDescription,
} from './storyLook';

const AVATAR_SIZE = 28;

export const StoryAvatar = ({ value: { actor } }: { value: Story }) =>
  actor ? <Avatar text={actor.name ?? ''} imgSrc={actor.picture} size={AVATAR_SIZE} /> : null;

interface Props {
  value: Story;
  /** Where the sentence is not that of the story's own type. */
  descriptionType?: string;
  meta?: string;
  /** Leaves out who did it. */
  isImpersonal?: boolean;
}

/** Who did what, and how long ago, in one run of text. */
export const StoryHeader = ({ value, descriptionType = value.type, meta, isImpersonal }: Props) => {
  const { locale } = useIntl();
  const color = useStoryTypeColor(value.type);
  const description = useStoryTypeDescription(descriptionType, meta);
  // A Japanese sentence follows the name without a blank.
  const gap = locale === 'ja' ? '' : ' ';
  return (
    <View style={EntityStoryStyles.line}>
      <Text style={styles.text}>
        {!isImpersonal && (
          <Text style={[EntityStoryStyles.medium, { color }]}>{getActorName(value.actor) + gap}</Text>
        )}
        <Text style={{ color }}>{`${description} `}</Text>
        {value.createdAt && <TimeAgo date={getStoryCreatedAt(value.createdAt)} withoutSuffix />}
      </Text>
    </View>
  );
};

const styles = StyleSheet.create({ text: { flexShrink: 1 } });
