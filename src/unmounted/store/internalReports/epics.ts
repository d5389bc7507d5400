import { singleReportsEpics } from '../singleReports';
import { internalReportsActions } from './actions';

export const internalReportsEpics = singleReportsEpics(internalReportsActions);
