/** A reason that reviewers of a space may give. */
export type PublishRejectionReason = { id: string; spaceId: string; text: string };
