import { createContext, type PropsWithChildren, useContext, useLayoutEffect, useState } from 'react';
import { useAxios } from '@/api/http/AxiosProvider';
import { useSession } from '@/core/auth/useSession';
import { useConfig } from '@/core/config/useConfig';
import { useLogger } from '@/core/logger/logger';
import { mendShape } from '@/shared/utils/mendShape';
import { connectWhileSeen } from './connectWhileSeen';
import { createPusherClient } from './createPusherClient';
import { PusherService } from './PusherService';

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
    let stopWatching = () => {};
    try {
      const client = createPusherClient({ BASE_DOMAIN, PUSHER_CLUSTER, PUSHER_KEY }, http);
      service = new PusherService(client, logger, mendShape);
      stopWatching = connectWhileSeen(client);
    } catch (error) {
      logger.error('No live updates: the realtime client could not be set up', error);
    }
    setRealtime({ service });
    return () => {
      stopWatching();
      service?.onDestroy();
    };
  }, [BASE_DOMAIN, PUSHER_CLUSTER, PUSHER_KEY, http, logger]);

  return realtime && <PusherContext.Provider value={realtime.service}>{children}</PusherContext.Provider>;
};

/** Everything below is built afresh for each access token, so that nothing of one sign-in reaches the next. */
export const PusherProvider = ({ children }: PropsWithChildren) => {
  const { accessToken } = useSession();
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
