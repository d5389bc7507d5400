import { of } from 'rxjs';
import type { KeptErrand } from '@/core/drafts/Errands';
import { lookForPost } from './compose/sending/lookForPost';
import type { ErrandLook } from './failures/errandLook';
import { lookForMacro, lookForNote, lookForPrivateReply, lookForReply } from './notes/lookForText';
import { lookForDecision } from './planner/post/lookForDecision';

/** How the next start finds out what became of each kind of errand. */
export const ERRAND_LOOKS: Readonly<Record<KeptErrand['what'], ErrandLook>> = {
  reply: lookForReply,
  privateReply: lookForPrivateReply,
  note: lookForNote,
  macro: lookForMacro,
  post: lookForPost,
  decision: lookForDecision,
  // Noted only once it has failed.
  change: () => of('failure.interrupted'),
};
