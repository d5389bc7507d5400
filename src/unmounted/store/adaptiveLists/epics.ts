/** Nothing is asked of the service: the lists learn from the member's own choices. */
export const adaptiveListsEpics = {};
