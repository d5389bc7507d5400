import {
  getFacebookExtrasV1InnerToOuter,
  getFacebookExtrasV1OuterToInner,
} from '@/shared/compose/networks/facebook';
import type { MediaEntity } from '@/shared/records/media';
import type { FacebookExtras } from '@/shared/records/networkOptions';
import { isFirstMediaVideo } from '@/shared/utils/media/mediaDisplay';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Blocks } from '../../controls/Blocks';
import { useBlockForm } from '../../controls/useBlockForm';
import { AdTypes } from './AdTypes';
import { Category } from './Category';
import { Collaborators, type FacebookPage } from './Collaborators';
import { IsReel } from './IsReel';

interface Props {
  value?: FacebookExtras | null;
  onChange: (value: FacebookExtras) => void;
  disabled?: boolean;
  spaceId: string;
  medias?: readonly MediaEntity[];
}

type Inner = ReturnType<typeof toInner>;

// The space's defaults count for new posts only, which already carry them.
const toInner = (extras: FacebookExtras | null | undefined) => {
  const { collaborators, ...inner } = getFacebookExtrasV1OuterToInner(extras, {});
  return { ...inner, collaborators: collaborators as FacebookPage[] };
};
const DEFAULTS = toInner(null);

/** What Facebook wants to know of a post. */
export const Facebook = deepMemo(({ value, onChange, disabled, spaceId, medias }: Props) => {
  const { values, field } = useBlockForm<FacebookExtras | null | undefined, Inner>({
    value,
    onChange: onChange as (value: FacebookExtras | null | undefined) => void,
    disabled,
    defaultValues: DEFAULTS,
    outerToInner: toInner,
    innerToOuter: getFacebookExtrasV1InnerToOuter,
  });
  const isVideo = isFirstMediaVideo(medias);
  const { isReel } = values;
  return (
    <Blocks>
      {/* Also without a film while it is set, or the post would go out as a reel that nobody can call off. */}
      {(isVideo || isReel) && <IsReel {...field('isReel')} />}
      {isVideo && !isReel && <Category {...field('contentCategory')} />}
      <AdTypes {...field('adTypes')} isReel={isReel} />
      {isVideo && isReel && <Collaborators {...field('collaborators')} spaceId={spaceId} />}
    </Blocks>
  );
});
