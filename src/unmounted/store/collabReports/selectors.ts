/*
 * Takes over the shared selectors for single reports unchanged.
 */
import { SingleReportsSelectors } from '../singleReports';

export class CollabReportsSelectors extends SingleReportsSelectors {}
