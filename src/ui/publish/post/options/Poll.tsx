/*
 * Draws a poll from its record: the options as buttons, then a line with votes and remaining time
 * from `PollMeta`. LinkedIn also gets the question and a hint above the options. The buttons are
 * given no press handler, as this is a picture of the poll.
 */
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { PostPoll } from '@/shared/records/networkOptions';
import { PicturedButton } from '@/ui/shared/buttons/PicturedButton';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { PollMeta } from './PollMeta';

interface Props {
  socialNetwork: 'twitter' | 'linkedin';
  value: PostPoll;
}

/**
 * The hint appears even when the question is empty. "Learn more" merely has the colour of a link
 * and reacts to no press.
 */
const Question = ({ question }: Pick<PostPoll, 'question'>) => {
  const intl = useIntl();
  const { colors } = useTheme();
  return (
    <>
      {question ? <Text variant="titleMedium">{question}</Text> : null}
      <View style={styles.hint}>
        <Text variant="bodySmall">
          {intl.formatMessage({ id: 'publish.postPreview.linkedin.pollPreview.peopleVote' })}
        </Text>
        <Text variant="bodySmall" style={{ color: colors.primary }}>
          {intl.formatMessage({ id: 'learnMore' })}
        </Text>
      </View>
    </>
  );
};

/** A question to the network's readers, as it stands before anybody has voted. */
export const Poll = deepMemo(({ socialNetwork, value }: Props) => (
  <View style={styles.column}>
    {socialNetwork === 'linkedin' && <Question question={value.question} />}
    {value.options?.map((option, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: two options may read the same
      <PicturedButton key={index}>{option}</PicturedButton>
    ))}
    <PollMeta socialNetwork={socialNetwork} duration={value.duration} />
  </View>
));

/**
 * The hint sets a gap between columns only, so that in large letters its wrapped second line stays
 * close to the first.
 */
const styles = StyleSheet.create({
  column: { gap: 8 },
  hint: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 4 },
});
