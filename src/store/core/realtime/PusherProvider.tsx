import Pusher from 'pusher-js';
import { createContext, type PropsWithChildren, useContext, useLayoutEffect, useState } from 'react';
import { useAxios } from '@/api/http/AxiosProvider';
import type { HttpClient } from '@/api/http/httpClient';
import { useAuth } from '@/core/auth/AuthProvider';
import type { AppConfig } from '@/core/config/AppConfig';
import { useConfig } from '@/core/config/useConfig';
import { useLogger } from '@/core/logger/logger';
import { isLocalDomain } from '@/shared/utils/isSecureUrl';
import { PusherService } from './PusherService';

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
          .post<{ auth: string; channel_data?: string }>(authUrl, {
            channel_name: channelName,
            socket_id: socketId,
          })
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

export const PusherContext = createContext<PusherService | undefined>(undefined);

/** The realtime service of this sign-in; absent while signed out. */
export const usePusher = () => useContext(PusherContext);

const SignedInRealtime = ({ children }: PropsWithChildren) => {
  const { BASE_DOMAIN, PUSHER_CLUSTER, PUSHER_KEY } = useConfig();
  const http = useAxios();
  const logger = useLogger();
  const [realtime, setRealtime] = useState<{ service?: PusherService }>();

  // Before the first paint: the screens come up once, with a service that connects behind them.
  useLayoutEffect(() => {
    let service: PusherService | undefined;
    try {
      service = new PusherService(
        createPusherClient({ BASE_DOMAIN, PUSHER_CLUSTER, PUSHER_KEY }, http),
        logger,
      );
    } catch (error) {
      logger.error('No live updates: the realtime client could not be set up', error);
    }
    setRealtime({ service });
    return () => service?.onDestroy();
  }, [BASE_DOMAIN, PUSHER_CLUSTER, PUSHER_KEY, http, logger]);

  return realtime && <PusherContext.Provider value={realtime.service}>{children}</PusherContext.Provider>;
};

/** Everything below is built afresh for each access token, so that nothing of one sign-in reaches the next. */
export const PusherProvider = ({ children }: PropsWithChildren) => {
  const { accessToken } = useAuth().authState;
  const [session, setSession] = useState({ accessToken, number: 0 });
  if (session.accessToken !== accessToken) setSession({ accessToken, number: session.number + 1 });
  if (!session.accessToken) {
    return (
      <PusherContext.Provider key={session.number} value={undefined}>
        {children}
      </PusherContext.Provider>
    );
  }
  return <SignedInRealtime key={session.number}>{children}</SignedInRealtime>;
};
