import {
  type AxiosError,
  AxiosHeaders,
  type AxiosInstance,
  type AxiosProgressEvent,
  type AxiosRequestConfig,
  create,
  isAxiosError,
  isCancel,
} from 'axios';
import { defer, Observable, retry, throwError, timer } from 'rxjs';
import { LONGEST_DELIVERY_MS, whenOverdue } from '@/platform/absence/patience';
import { awaitServiceTime } from '@/shared/utils/serviceClock';
import { ApiError, type ApiErrorBody, ApiErrorType } from './ApiError';
import { forgetEarlyReads, keepEarlyRead, takeEarlyRead } from './earlyReads';

export interface HttpRequest {
  url?: string;
  method?: string;
  /** The query. */
  params?: object;
  /** The body. */
  data?: unknown;
  headers?: Record<string, string>;
  responseType?: 'blob';
  onUploadProgress?: (progress: Pick<AxiosProgressEvent, 'loaded' | 'total'>) => void;
  /** Whether leaving the stream stops the transfer. Only reads do so by themselves. */
  isAbortable?: boolean;
  /** For a read that may find nothing. Any other one fails when its answer is empty, whatever the status says. */
  mayFindNothing?: boolean;
}

interface HttpResponse<Body> {
  data: Body;
  status: number;
  headers: Record<string, unknown>;
}

/** Its streams send one request per subscription and fail with an ApiError. */
export interface HttpClient {
  request<Body>(request: HttpRequest): Observable<HttpResponse<Body>>;
  post<Body>(url: string, data?: unknown, settings?: HttpRequest): Observable<HttpResponse<Body>>;
}

export interface RequestWatch {
  /** Heard once, before whoever asked hears of it, and also when they no longer wait. */
  onEnded: (end: {
    isAnswered?: boolean;
    /** An answer that refuses the request. */
    refusal?: AxiosError<ApiErrorBody>;
  }) => void;
}

interface HttpClientOptions {
  /** Headers of the app for this address; those of the request win. */
  getHeaders: (url?: string) => Record<string, string>;
  /** Asked for each request as it goes out, to hear how it ends. */
  watch?: (url?: string) => RequestWatch;
  longestReadMs?: number;
  retryPauseMs?: number;
}

// A refused download answers with a record too, but it arrives as bytes.
const readBody = async (data: unknown) => {
  if (typeof Blob === 'undefined' || !(data instanceof Blob)) return data;
  const text = await new Response(data).text();
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
};

// A connection can die without a word, and some systems would wait for ever. Writes keep the time that they
// need: whether one that was given up has arrived, nobody could tell.
const LONGEST_READ_MS = 30_000;

// Most of these are over in a moment: a connection breaks between two cells, a gateway finds its server starting anew.
const RETRY_PAUSE_MS = 500;
const GATEWAY_FAILURES = [502, 503, 504];
const isPassing = ({ errorType, httpStatusCode = 0, originalError }: ApiError) =>
  GATEWAY_FAILURES.includes(httpStatusCode) ||
  (errorType === ApiErrorType.NETWORK && originalError.code !== 'ECONNABORTED');

// A captive portal or a proxy answers every request with a page of its own, and with a status of success.
const isWebPage = (data: unknown) => typeof data === 'string' && /^\s*<(!doctype\s+html|html)\b/i.test(data);

const isNothing = (data: unknown) => data === undefined || data === null || data === '';

const toApiError = async (failure: unknown) => {
  const error = new ApiError(failure);
  if (!isAxiosError<ApiErrorBody>(failure)) return error;
  const { response, request } = failure;
  error.httpStatusCode = response?.status;
  if (response) {
    response.data = await readBody(response.data);
    if (response.data) {
      error.errorType = ApiErrorType.SERVER;
      error.error = response.data;
    }
  } else if (request && !isCancel(failure)) {
    error.errorType = ApiErrorType.NETWORK;
  }
  return error;
};

let client: AxiosInstance | undefined;

/** Made for the first request: the sign-in page stands before there is one, and without the code of the library. */
const getClient = () => {
  client ??= create({
    // On phones cookies travel by default; the token goes in its header only.
    withCredentials: false,
    paramsSerializer: { encode: encodeURIComponent },
  });
  return client;
};

/** Sends reads that the app is going to ask for. Its own client then takes the answers as those to its questions. */
export const createEarlyClient = (getHeaders: (url?: string) => Record<string, string>): HttpClient => {
  const request = <Body>({ url, method, data }: HttpRequest) =>
    defer(async () => {
      const leaving = new AbortController();
      const headers = AxiosHeaders.concat(getHeaders(url));
      const config = { url, method, data, headers, signal: leaving.signal, timeout: LONGEST_READ_MS };
      const answer = getClient().request<Body>(config);
      keepEarlyRead({ url, data }, headers, { answer, leaving });
      const { data: body, status } = await answer;
      return { data: body, status, headers: {} };
    });
  return { request, post: (url, data, settings) => request({ method: 'post', url, data, ...settings }) };
};

/**
 * A write has all the time that it needs, but its connection does not outlive a night. Whoever comes back hears soon that
 * its answer is lost, and can look for what has become of it.
 */
const LOST_ANSWER = { hearingMs: 3_000, endsOnReturnOnly: true };

const isForm = (data: unknown) => typeof FormData !== 'undefined' && data instanceof FormData;

const isTransfer = ({ data, onUploadProgress, responseType }: HttpRequest) =>
  isForm(data) || onUploadProgress !== undefined || responseType === 'blob';

const isGet = ({ method = 'get' }: HttpRequest) => method.toLowerCase() === 'get';

/** Whether it only asks for a record, so that it may be stopped, given up and sent again. */
const isRead = (request: HttpRequest) =>
  (request.isAbortable ?? isGet(request)) &&
  request.responseType !== 'blob' &&
  request.onUploadProgress === undefined;

export const createHttpClient = ({
  getHeaders,
  watch,
  longestReadMs = LONGEST_READ_MS,
  retryPauseMs = RETRY_PAUSE_MS,
}: HttpClientOptions): HttpClient => {
  const send = <Body>(sent: HttpRequest) => {
    const { isAbortable, mayFindNothing, ...settings } = sent;
    return new Observable<HttpResponse<Body>>((subscriber) => {
      const watching = watch?.(settings.url);
      const headers = AxiosHeaders.concat(
        // Phones need the type to find the form's boundary; browsers write the header themselves.
        isForm(settings.data) ? { 'Content-Type': 'multipart/form-data' } : {},
        getHeaders(settings.url),
        settings.headers,
      );
      const hasQuery = Object.keys(settings.params ?? {}).length > 0;
      const early = isRead(sent) && !hasQuery ? takeEarlyRead(settings, headers) : undefined;
      const leaving = early?.leaving ?? new AbortController();
      const config: AxiosRequestConfig = {
        ...settings,
        headers,
        signal: leaving.signal,
        timeout: isRead(sent) ? longestReadMs : 0,
      };
      const hearTime = awaitServiceTime();
      const losing =
        isRead(sent) || isTransfer(sent)
          ? undefined
          : whenOverdue(LONGEST_DELIVERY_MS, LOST_ANSWER).subscribe(() => {
              const error = new ApiError(new Error('No answer came while the app was left.'));
              error.errorType = ApiErrorType.NETWORK;
              subscriber.error(error);
            });
      const answer = early?.answer ?? getClient().request<Body>(config);
      // Before anybody hears of it, and also when the answer was lost.
      if (!isRead(sent)) answer.then(forgetEarlyReads, forgetEarlyReads);
      answer.then(
        ({ data, status, headers }) => {
          // What calls itself JSON and arrives as text was cut short.
          const isCut = typeof data === 'string' && /json/i.test(String(headers['content-type']));
          const isUnreadable = isNothing(data) ? !mayFindNothing : isCut;
          const fault = isWebPage(data)
            ? 'A web page came in place of the answer.'
            : isRead(sent) && isUnreadable && 'The answer cannot be read.';
          watching?.onEnded({ isAnswered: !fault });
          if (fault) {
            subscriber.error(new ApiError(new Error(fault)));
            return;
          }
          // Phones keep some answers to a GET, and give them again with their old time. An early one is old as well.
          if (!isGet(sent) && !early) hearTime(headers.date);
          subscriber.next({ data, status, headers });
          subscriber.complete();
        },
        (failure) =>
          toApiError(failure)
            // Whatever goes wrong on the way to the error, the caller's stream has to end.
            .catch(() => new ApiError(failure))
            .then((error) => {
              watching?.onEnded({ refusal: error.errorType === ApiErrorType.SERVER ? failure : undefined });
              subscriber.error(error);
            }),
      );
      // A write that has gone out may have arrived: stopping it halfway would leave nobody knowing.
      return () => {
        losing?.unsubscribe();
        if (isAbortable ?? isGet(sent)) leaving.abort();
      };
    });
  };
  const askAgain = retry<HttpResponse<never>>({
    count: 1,
    delay: (error: ApiError) => (isPassing(error) ? timer(retryPauseMs) : throwError(() => error)),
  });
  const request = <Body>(settings: HttpRequest): Observable<HttpResponse<Body>> =>
    isRead(settings) ? send<never>(settings).pipe(askAgain) : send<Body>(settings);

  return { request, post: (url, data, settings) => request({ method: 'post', url, data, ...settings }) };
};
