/*
 * Builds this slice's epics from the shared ones for single reports.
 */
import { singleReportsEpics } from '../singleReports';
import { collabReportsActions } from './actions';

export const collabReportsEpics = singleReportsEpics(collabReportsActions);
