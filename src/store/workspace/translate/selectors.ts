import { BaseEntitySelectors } from '@/store/core/selectors';
import type { Translation } from './actions';

export class TranslateSelectors extends BaseEntitySelectors<Translation> {}
