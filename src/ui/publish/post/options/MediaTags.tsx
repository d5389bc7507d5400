/*
 * Lists the tags of a post's media, one line for each medium that has some. The lines follow
 * `medias`, not the tag records, and the two are matched by media id. `isProductTag` switches
 * icon, title and the kind of tag that is read.
 */
import { useIntl } from '@/i18n/useIntl';
import type { MediaEntity } from '@/shared/records/media';
import type { InstagramMediaTag } from '@/shared/records/networkOptions';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { OptionFrame } from './OptionFrame';
import { presentNames } from './presentNames';

interface Props {
  value: readonly InstagramMediaTag[];
  /** The media of the post, in order. */
  medias: readonly Pick<MediaEntity, 'id'>[];
  isProductTag: boolean;
}

/** Who, or which products, are tagged in each medium. */
export const MediaTags = deepMemo(({ value, medias, isProductTag }: Props) => {
  const intl = useIntl();
  // Takes the first entry for the id. Without an entry, or without tags of the wanted kind,
  // `presentNames` turns undefined into an empty list.
  const namesIn = (id: string) => {
    const tagged = value.find((entry) => entry?.mediaId === id);
    return presentNames(
      isProductTag
        ? tagged?.productTags?.map((tag) => tag?.product?.productName)
        : tagged?.userTags?.map((tag) => tag?.username),
    );
  };
  return (
    <OptionFrame
      icon={isProductTag ? 'shopping-tag' : 'user'}
      title={intl.formatMessage({ id: 'compose.instagram.mediaTags.title' }, { isProductTag })}
    >
      {medias.map(({ id }, index) => {
        const names = namesIn(id);
        if (names.length === 0) return null;
        // The number is the medium's place in the post, counted from 1, and untagged media still
        // count: with tags on the first and third of three, the lines say 1 and 3.
        const tags = { index: index + 1, str: names.join(', ') };
        return (
          // The same medium can stand twice in a post.
          <Text key={tags.index}>{intl.formatMessage({ id: 'compose.instagram.mediaTags.tags' }, tags)}</Text>
        );
      })}
    </OptionFrame>
  );
});
