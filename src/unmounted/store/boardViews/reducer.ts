import { createBoardReducer } from '../boardRecords';
import { boardViewsActions } from './actions';

export const createBoardViewsReducer = createBoardReducer(boardViewsActions);
