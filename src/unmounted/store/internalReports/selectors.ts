import { SingleReportsSelectors } from '../singleReports';

export class InternalReportsSelectors extends SingleReportsSelectors {}
