/** What a member can decide about a post. One decision is on its way at a time. */
export type PostDecision = 'approve' | 'reject' | 'recall' | 'sendNow' | 'delete';
