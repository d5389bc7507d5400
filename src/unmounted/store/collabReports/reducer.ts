/*
 * Binds the shared reducer for single reports to this slice's actions.
 */
import { createSingleReportsReducer } from '../singleReports';
import { collabReportsActions } from './actions';

export const createCollabReportsReducer = createSingleReportsReducer(collabReportsActions);
