import type { HttpClient } from '@/api/http/httpClient';
import type { AppConfig } from '@/core/config/AppConfig';
import { isLocalDomain } from '@/shared/utils/isSecureUrl';
import { Pusher } from './Pusher';

type RealtimeSettings = Pick<AppConfig, 'BASE_DOMAIN' | 'PUSHER_KEY' | 'PUSHER_CLUSTER'>;

const connectionTo = ({ BASE_DOMAIN }: RealtimeSettings) => {
  if (!isLocalDomain(BASE_DOMAIN)) return { authUrl: `https://api.${BASE_DOMAIN}/pusher/auth` };
  const [wsHost, port] = BASE_DOMAIN.split(':');
  return {
    authUrl: `http://${BASE_DOMAIN}/pusher/auth`,
    server: { wsHost, wsPort: Number(port), forceTLS: false, enabledTransports: ['ws' as const] },
  };
};

/** Connects by itself, now and after every loss. Channels are authorized with the token of the HTTP client. */
export const createPusherClient = (settings: RealtimeSettings, http: Pick<HttpClient, 'post'>) => {
  const { authUrl, server } = connectionTo(settings);
  const client = new Pusher(settings.PUSHER_KEY, {
    cluster: settings.PUSHER_CLUSTER,
    // In a browser this one would load and run a script from elsewhere.
    disabledTransports: ['sockjs'],
    channelAuthorization: {
      customHandler: ({ channelName, socketId }, callback) => {
        http
          .post<{ auth: string; channel_data?: string }>(
            authUrl,
            { channel_name: channelName, socket_id: socketId },
            // It changes nothing, so it may be given up: the channel is asked for again.
            { isAbortable: true },
          )
          .subscribe({
            next: ({ data }) => callback(null, data),
            error: (error: Error) => callback(error, null),
          });
      },
    },
    ...server,
  });
  client.connect();
  return client;
};
