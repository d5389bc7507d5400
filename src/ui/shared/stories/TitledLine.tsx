import { Text } from '../Text';
import { EntityStoryStyles } from './storyLook';

/** A fact of a story behind its title. The wide colon of Japanese titles needs no blank. */
export const TitledLine = ({ title, text }: { title: string; text: string }) => (
  <Text variant="bodySmall">
    <Text variant="bodySmall" style={EntityStoryStyles.medium}>
      {title.endsWith('：') ? title : `${title} `}
    </Text>
    {text}
  </Text>
);
