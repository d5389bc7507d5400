import { BaseEntitySelectors } from '@/store/core/selectors';
import type { BoardRecord } from '../boardRecords';

export class BoardViewsSelectors extends BaseEntitySelectors<BoardRecord> {}
