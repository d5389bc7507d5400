import { createBoardReducer } from '../boardRecords';
import { boardItemsActions } from './actions';

export const createBoardItemsReducer = createBoardReducer(boardItemsActions);
