/*
 * Shows posts as cards: one per state, a deleted one without an author, one per sample content,
 * and the option posts. Contents are paired with networks by position, the first with the first,
 * so NETWORKS needs at least as many entries as CONTENTS; the index does not wrap around here.
 */
import { PostItem } from '@/ui/publish/post/PostItem';
import { Sample, Samples } from '../Samples';
import { CONTENTS, NETWORKS, OPTION_POSTS, postOn } from './samplePosts';

/**
 * Cards appear in this order, and the state is also the React key, so no entry may repeat. The
 * const assertion keeps the literal types that a post's state asks for.
 */
const STATES = [
  'DRAFT',
  'SENT',
  'FAILED',
  'SENT_VIA_NOTIFICATION',
  'APPROVAL',
  'RECALLED',
  'REJECTED',
] as const;

/** Posts as the planner lists them. */
export const PostCardSamples = () => (
  <Samples>
    <Sample title="In the calendar, in each state">
      {STATES.map((state) => (
        <PostItem
          key={state}
          showMeta
          showPostStatus
          value={postOn('instagram', { type: 'photo' }, { state, name: `Spring, ${state}` })}
        />
      ))}
      <PostItem
        showMeta
        showPostStatus
        value={postOn('facebook', null, { isDeleted: true, actor: undefined })}
      />
    </Sample>
    {Object.entries(CONTENTS).map(([title, content], index) => (
      <Sample key={title} title={title}>
        <PostItem showPostStatus value={postOn(NETWORKS[index]!, content)} />
      </Sample>
    ))}
    <Sample title="Options, polls, threads and stories">
      {OPTION_POSTS.map((post, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a fixed list
        <PostItem key={index} showPostStatus value={post} />
      ))}
    </Sample>
  </Samples>
);
