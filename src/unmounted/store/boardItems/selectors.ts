import { BaseEntitySelectors } from '@/store/core/selectors';
import type { BoardRecord } from '../boardRecords';

export class BoardItemsSelectors extends BaseEntitySelectors<BoardRecord> {}
