import type { Actor } from '@/shared/records/story';
import { BaseEntitySelectors } from '@/store/core/selectors';

export class ActorsSelectors extends BaseEntitySelectors<Actor> {}
