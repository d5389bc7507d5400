import { useEffect, useRef } from 'react';
import { steadyTime } from '@/platform/steadyTime';
import type { PublishPost } from '@/shared/records/publishPost';
import { isSameVersion } from '@/shared/utils/posts/postVersion';

/** Within this time nobody reads what is drawn, and holds back a finger that is on its way. */
export const READING_MS = 500;

/**
 * For buttons that decide about a post. A touch that begins before the member can have read a change, or ends after one,
 * was meant for what stood there before, and does nothing.
 */
export const useReadPress = (post: PublishPost) => {
  const drawn = useRef({ post, at: Number.NEGATIVE_INFINITY });
  useEffect(() => {
    if (!isSameVersion(drawn.current.post, post)) drawn.current = { post, at: steadyTime() };
  }, [post]);

  const landedAt = useRef<number>(undefined);
  return (onPress: () => void) => ({
    onPressIn: () => {
      landedAt.current = steadyTime();
    },
    onPress: () => {
      // Keys and screen readers press without a touch.
      const at = landedAt.current ?? steadyTime();
      landedAt.current = undefined;
      if (at - drawn.current.at > READING_MS) onPress();
    },
  });
};
