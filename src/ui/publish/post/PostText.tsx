import type { MixedStyleRecord, RenderersProps } from '@native-html/render';
import { useMemo } from 'react';
import type { Channel, SocialNetwork } from '@/shared/constants/EntityConstants';
import type { PostTextEntity } from '@/shared/records/publishPost';
import { getPostTextHtml } from '@/shared/utils/posts/postTextHtml';
import { deepMemo } from '@/ui/shared/deepMemo';
import { RenderHtml } from '@/ui/shared/RenderHtml';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  text: string;
  textEntities?: readonly PostTextEntity[] | null;
  socialNetwork?: Channel | null;
  /** Links keep their colour, and leave a press to what surrounds the text. */
  disableLinks?: boolean;
}

const HIDDEN: MixedStyleRecord = { invisible: { display: 'none' } };
const WITHOUT_PRESS: Partial<RenderersProps> = { a: { onPress: undefined } };

/** The text of a post with the links, tags and mentions that its network shows. */
export const PostText = deepMemo(({ text, textEntities, socialNetwork, disableLinks = false }: Props) => {
  const { fonts } = useTheme();
  const source = useMemo(
    () => ({
      html: getPostTextHtml({ text, textEntities, socialNetwork: socialNetwork as SocialNetwork }),
    }),
    [text, textEntities, socialNetwork],
  );
  const tagsStyles = useMemo(() => ({ body: { lineHeight: fonts.bodyMedium.lineHeight } }), [fonts]);
  // Without a network nobody has made HTML of the text.
  if (!socialNetwork) return <Text>{text}</Text>;
  return (
    <RenderHtml
      source={source}
      tagsStyles={tagsStyles}
      classesStyles={HIDDEN}
      renderersProps={disableLinks ? WITHOUT_PRESS : undefined}
    />
  );
});
