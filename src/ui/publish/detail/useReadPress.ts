import { useEffect, useRef } from 'react';
import { steadyTime } from '@/platform/steadyTime';
import { isInUse } from '@/platform/touches';
import type { PublishPost } from '@/shared/records/publishPost';
import { isSameVersion } from '@/shared/utils/posts/postVersion';

/** Within this time nobody reads what is drawn, and holds back a press that is on its way. */
const READING_MS = 500;

/**
 * For buttons that decide about a post. Whoever presses before they can have read a change, by whatever means, meant what
 * stood there before. What changes below another page is read once that one has gone.
 */
export const useReadPress = (post: PublishPost, isInFront = true) => {
  const drawn = useRef({ post, at: Number.NEGATIVE_INFINITY });
  useEffect(() => {
    if (!isInFront || isSameVersion(drawn.current.post, post)) return;
    drawn.current = { post, at: isInUse() ? steadyTime() : Number.NEGATIVE_INFINITY };
  }, [isInFront, post]);

  const landedAt = useRef<number>(undefined);
  return (onPress: () => void) => ({
    onPressIn: () => {
      landedAt.current = steadyTime();
    },
    onPress: () => {
      // Screen readers press without a touch.
      const at = landedAt.current ?? steadyTime();
      landedAt.current = undefined;
      if (at - drawn.current.at > READING_MS) onPress();
    },
  });
};
