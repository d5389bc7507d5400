import { map } from 'rxjs';
import { mendShape } from '@/shared/utils/mendShape';
import type { HttpClient, HttpRequest } from './httpClient';
import { UnreadableAnswer } from './UnreadableAnswer';

const mend = <Body>(body: Body): Body => {
  try {
    return mendShape(body);
  } catch {
    throw new UnreadableAnswer();
  }
};

/** For the app's own pages. Whoever brings another client hears the service word for word. */
export const mendingClient = (client: HttpClient): HttpClient => {
  const request = <Body>(settings: HttpRequest) =>
    client.request<Body>(settings).pipe(map((answer) => ({ ...answer, data: mend(answer.data) })));
  return { request, post: (url, data, settings) => request({ method: 'post', url, data, ...settings }) };
};
