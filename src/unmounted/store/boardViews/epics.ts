import { boardEpics } from '../boardRecords';
import { boardViewsActions } from './actions';

export const boardViewsEpics = boardEpics(boardViewsActions);
