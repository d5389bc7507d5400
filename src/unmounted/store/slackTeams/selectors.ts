import type { SlackTeam } from '@/api/slackServices';
import { BaseEntitySelectors } from '@/store/core/selectors';

export class SlackTeamsSelectors extends BaseEntitySelectors<SlackTeam> {}
