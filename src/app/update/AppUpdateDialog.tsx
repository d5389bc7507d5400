import { memo, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { catchError, forkJoin, of, switchMap, timeout } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { type AppVersionReport, AppVersionReportApiService } from '@/api/mobileServices';
import { AsyncStorage } from '@/core/storage/asyncStorage';
import { useIntl } from '@/i18n/useIntl';
import { openUrl } from '@/platform/links';
import { drawn$ } from '@/shared/utils/afterDrawing';
import { Button } from '@/ui/shared/buttons/Button';
import { Divider } from '@/ui/shared/Divider';
import { Logo } from '@/ui/shared/icon/Logo';
import { Dialog, Paragraph } from '@/ui/shared/sheet/Dialog';
import { Portal } from '@/ui/shared/sheet/Portal';

const DECLINED_VERSION_KEY = 'APP_VERSION_REPORT_LATEST_VERSION';

const TEXTS = {
  UPDATE_AVAILABLE: {
    title: 'appUpdateDialog.updateAvailable.title',
    description: 'appUpdateDialog.updateAvailable.description',
  },
  UPDATE_REQUIRED: {
    title: 'appUpdateDialog.updateRequired.title',
    description: 'appUpdateDialog.updateRequired.description',
  },
} as const;

/** A version that the member declined is not offered again, unless the app no longer works without it. */
const shouldOfferUpdate = (
  { updateStatus, latestVersion }: AppVersionReport,
  declinedVersion: string | null,
) =>
  updateStatus === 'UPDATE_REQUIRED' ||
  (updateStatus !== 'LATEST' && !!latestVersion?.version && latestVersion.version !== declinedVersion);

/** Asks once whether the running version is current, and offers the newer one. */
export const AppUpdateDialog = memo(() => {
  const { formatMessage } = useIntl();
  const versionApi = useApiService(AppVersionReportApiService);
  const [report, setReport] = useState<AppVersionReport>();
  const [isVisible, setVisible] = useState(false);

  useEffect(() => {
    // A required update must show whatever becomes of the device's storage.
    const declined$ = AsyncStorage.getItem<string>(DECLINED_VERSION_KEY).pipe(
      timeout(3_000),
      catchError(() => of(null)),
    );
    // The first page does not wait for the code that sends requests.
    const asking = drawn$
      .pipe(switchMap(() => forkJoin([versionApi.getAppVersionReport(), declined$])))
      .subscribe({
        next: ([answer, declinedVersion]) => {
          setReport(answer);
          setVisible(shouldOfferUpdate(answer, declinedVersion));
        },
        // The next start asks again.
        error: () => {},
      });
    return () => asking.unsubscribe();
  }, [versionApi]);

  if (!report || report.updateStatus === 'LATEST') return null;

  const texts = TEXTS[report.updateStatus];
  const decline = () => {
    setVisible(false);
    AsyncStorage.setItem(DECLINED_VERSION_KEY, report.latestVersion?.version ?? null).subscribe({
      error: () => {},
    });
  };
  // It stays open, so that a required update keeps the app covered.
  const update = () => {
    if (report.updateUrl) openUrl(report.updateUrl).catch(() => {});
  };

  return (
    <Portal>
      <Dialog visible={isVisible} dismissable={false}>
        <Dialog.Title>{texts && formatMessage({ id: texts.title })}</Dialog.Title>
        <Dialog.Content>
          <Paragraph>{texts && formatMessage({ id: texts.description })}</Paragraph>
        </Dialog.Content>
        <Dialog.Actions>
          {report.updateStatus !== 'UPDATE_REQUIRED' && (
            <Button onPress={decline}>{formatMessage({ id: 'appUpdateDialog.actions.cancel' })}</Button>
          )}
          <Button mode="contained" onPress={update}>
            {formatMessage({ id: 'appUpdateDialog.actions.update' })}
          </Button>
        </Dialog.Actions>
        <Divider />
        <Logo type="flat" style={styles.logo} />
      </Dialog>
    </Portal>
  );
});

const styles = StyleSheet.create({
  logo: { height: 32, maxWidth: 128, width: 128, margin: 16, alignSelf: 'center' },
});
