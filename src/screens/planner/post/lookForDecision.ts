import { forkJoin, map, mergeMap } from 'rxjs';
import { isNotFound } from '@/api/http/ApiError';
import { drafts } from '@/core/drafts/drafts';
import { whenRead } from '@/core/drafts/KeptRecord';
import { type ErrandLook, orWhenDenied, type Reason } from '../../failures/errandLook';
import { hasCounted, isGone, mayApproveForOthers } from './hasCounted';

export const lookForDecision: ErrandLook = ({ recordId, at }, { entityApi, postApi }) =>
  whenRead(drafts.decisionOn(recordId)).pipe(
    mergeMap((note) =>
      forkJoin([
        postApi.fetchItem(recordId).pipe(orWhenDenied(undefined, isNotFound)),
        entityApi.getEntityStories(recordId).pipe(orWhenDenied([])),
      ]).pipe(
        map(([post, thread]): Reason => {
          // Nobody can do anything about it any more.
          if (isGone(post)) return undefined;
          const { unanswered } = note.value ?? {};
          // The app can also end before anything has gone out.
          const isAboutThis = !!unanswered && unanswered.at >= at;
          if (!isAboutThis || !hasCounted(unanswered, post, thread)) return 'failure.interrupted';
          note.write({});
          const isUnawares = unanswered.name === 'approve' && mayApproveForOthers(post);
          return isUnawares ? 'postDetail.approvedByOne' : undefined;
        }),
      ),
    ),
  );
