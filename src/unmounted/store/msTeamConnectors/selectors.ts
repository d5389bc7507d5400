import type { MsTeamConnector } from '@/api/msTeamConnectorServices';
import { BaseEntitySelectors } from '@/store/core/selectors';

export class MsTeamConnectorsSelectors extends BaseEntitySelectors<MsTeamConnector> {}
