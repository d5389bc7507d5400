import Storage from '@react-native-async-storage/async-storage';
import { useCallback, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLogger } from '@/core/logger/logger';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { deepMemo } from '@/ui/shared/deepMemo';
import { BottomSheet } from '@/ui/shared/sheet/BottomSheet';
import { useBottomSheet } from '@/ui/shared/sheet/useBottomSheet';

const PREFERENCES_KEY = 'APP_INTRO_PREFERENCES';

/** Which introductions the member has closed, by type. */
type AppIntroPreferences = Partial<Record<string, boolean>>;

const readPreferences = async (): Promise<AppIntroPreferences> =>
  JSON.parse((await Storage.getItem(PREFERENCES_KEY)) ?? 'null') ?? {};

interface AppIntroProps {
  type: string;
  onPress: () => void;
}

/** What an introduction shows. This version has none to show for any type. */
export const AppIntro = deepMemo((_props: AppIntroProps) => <View />);

/** Presents an introduction once to each member of this device. */
export const AppIntroBottomsheet = deepMemo(({ type }: { type: string }) => {
  const { formatMessage } = useIntl();
  const logger = useLogger();
  const { bottom } = useSafeAreaInsets();
  const { ref, present, dismiss } = useBottomSheet();
  const preferences = useRef<AppIntroPreferences>({});
  const open = useRef(present);
  open.current = present;

  useEffect(() => {
    let isCurrent = true;
    readPreferences()
      .catch((): AppIntroPreferences => {
        logger.error('The seen introductions could not be read');
        return {};
      })
      .then((seen) => {
        if (!isCurrent) return;
        preferences.current = seen;
        if (!seen[type]) open.current();
      });
    return () => {
      isCurrent = false;
    };
  }, [logger, type]);

  const close = useCallback(() => {
    preferences.current = { ...preferences.current, [type]: true };
    // Not waited for: at worst the member meets the same introduction again.
    Storage.setItem(PREFERENCES_KEY, JSON.stringify(preferences.current)).catch(() => {});
    dismiss();
  }, [dismiss, type]);

  return (
    <BottomSheet
      ref={ref}
      title={formatMessage({ id: 'appIntro.title' })}
      snapPoints={['90%']}
      contentHeight={false}
      onDismiss={close}
    >
      <View style={[styles.content, { paddingBottom: bottom }]}>
        <AppIntro type={type} onPress={close} />
      </View>
    </BottomSheet>
  );
});

const styles = StyleSheet.create({ content: { flex: 1 } });
