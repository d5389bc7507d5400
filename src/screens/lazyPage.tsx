import { type ComponentProps, type ComponentType, useCallback, useEffect, useState } from 'react';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { StartFailedPage } from './StartFailedPage';

/**
 * A page whose code a browser loads when it is first opened: the first screen does not wait for what an opened
 * conversation or the composer needs.
 */
// biome-ignore lint/suspicious/noExplicitAny: each page has props of its own
export const lazyPage = <Name extends string, Page extends ComponentType<any>>(
  load: () => Promise<Record<Name, Page>>,
  name: Name,
) => {
  let Loaded: Page | undefined;
  const preload = () =>
    load().then((module) => {
      Loaded = module[name];
      return module[name];
    });
  const draw = (props: ComponentProps<Page>) => {
    const [Page, setPage] = useState(() => Loaded);
    const [hasFailed, setHasFailed] = useState(false);
    const start = useCallback(() => {
      setHasFailed(false);
      preload().then(
        (Loading) => setPage(() => Loading),
        () => setHasFailed(true),
      );
    }, []);
    useEffect(() => {
      if (!Loaded) start();
    }, [start]);
    if (Page) return <Page {...props} />;
    return hasFailed ? <StartFailedPage onTryAgain={start} /> : <ActivityIndicatorPage />;
  };
  /** For a page that is wanted soon. When that fails, opening the page tries again. */
  return Object.assign(draw, { preload: () => void preload().catch(() => {}) });
};
