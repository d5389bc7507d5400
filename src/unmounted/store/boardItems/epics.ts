import { boardEpics } from '../boardRecords';
import { boardItemsActions } from './actions';

export const boardItemsEpics = boardEpics(boardItemsActions);
