import { createSingleReportsReducer } from '../singleReports';
import { internalReportsActions } from './actions';

export const createInternalReportsReducer = createSingleReportsReducer(internalReportsActions);
