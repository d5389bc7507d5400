import { ApiError } from './ApiError';

/** The service has taken the request, but its answer holds nothing that could be shown or stored. */
export class UnreadableAnswer extends ApiError {
  constructor() {
    super(new Error('The answer cannot be read.'));
  }
}
