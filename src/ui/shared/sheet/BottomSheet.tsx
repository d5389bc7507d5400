import {
  BottomSheetBackdrop,
  type BottomSheetBackdropProps,
  type BottomSheetBackgroundProps,
  BottomSheetModal,
  BottomSheetModalProvider,
  BottomSheetView,
} from '@gorhom/bottom-sheet';
import {
  createContext,
  type PropsWithChildren,
  type ReactNode,
  type Ref,
  useCallback,
  useContext,
  useEffect,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import { Keyboard, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { useBackButton } from '@/platform/backButton';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { IsLeavingContext, pageHasMoved, useAimedPress } from '../aimedPress';
import { useSnackbars } from '../feedback/SnackbarHost';
import { Text } from '../Text';
import type { AppTheme } from '../theme/theme';
import { useTheme } from '../theme/useTheme';
import { DialogFrame } from './DialogFrame';
import { SheetContainer } from './SheetContainer';
import { PageBehindSheets } from './SheetStack';
import { createSheetLife, isGoing, isShown, type SheetEvent } from './sheetLife';
import { useContextBridge } from './useContextBridge';

/** Against the dimmed page, a dark sheet needs a tone of its own. */
export const getSheetColor = ({ dark, colors }: AppTheme) =>
  dark ? colors.surfaceContainerLow : colors.surface;

const IsHostedContext = createContext(false);

/** Sheets below it are drawn here: inside theme, store and texts, around the navigation. */
export const BottomSheetHost = ({ children }: PropsWithChildren) => (
  // Around the place where sheets are drawn: others open inside them.
  <IsHostedContext.Provider value>
    <BottomSheetModalProvider>
      <PageBehindSheets>{children}</PageBehindSheets>
    </BottomSheetModalProvider>
  </IsHostedContext.Provider>
);

/** The sheets that were opened from inside a sheet, which close together with it. */
const InnerSheetsContext = createContext<Set<() => void> | null>(null);

export interface BottomSheetHandle {
  present(): void;
  /** Does nothing while the sheet is hidden. */
  dismiss(): void;
}

export interface BottomSheetProps {
  /** From `useBottomSheet`. */
  ref: Ref<BottomSheetHandle>;
  title?: ReactNode;
  /** Called once for every kind of close. */
  onDismiss?: () => void;
  /** Heights such as "90%"; only with `contentHeight` false. */
  snapPoints?: (string | number)[];
  /** False: the sheet is as high as its snap point, and its content may scroll. */
  contentHeight?: boolean;
  children?: ReactNode;
}

const Backdrop = ({ onPress, ...rest }: BottomSheetBackdropProps & { onPress: () => void }) => {
  const intl = useIntl();
  const [control, press] = useAimedPress(onPress);
  return (
    <BottomSheetBackdrop
      {...rest}
      appearsOnIndex={0}
      disappearsOnIndex={-1}
      // It would close the sheet also for the second half of a double tap on what opened it.
      pressBehavior="none"
      accessible={false}
      accessibilityRole={null}
      accessibilityLabel={null}
      accessibilityHint={null}
    >
      <Pressable
        ref={control}
        accessibilityRole="button"
        accessibilityLabel={intl.formatMessage({ id: 'kit.close' })}
        // Keys begin inside the sheet, and Escape closes it.
        tabIndex={-1}
        onPress={press}
        style={StyleSheet.absoluteFill}
      />
    </BottomSheetBackdrop>
  );
};

/**
 * What was drawn just before a sheet goes reaches the toolkit afterwards, which then puts the sheet back for good: a quick
 * pull or reduced movements are enough. So each time it has a container of its own, which is empty from then on.
 */
const createContainer =
  (life: ReturnType<typeof createSheetLife>, visit: number) =>
  ({ children }: PropsWithChildren) => {
    const isOver = useSyncExternalStore(life.subscribe, () => life.visits > visit);
    return isOver ? null : <SheetContainer>{children}</SheetContainer>;
  };

const Background = ({ pointerEvents, style }: BottomSheetBackgroundProps) => (
  <View pointerEvents={pointerEvents} style={style} />
);

const DEFAULT_SNAP_POINTS = ['90%'];

/** A modal sheet that slides up over the screen; hidden until presented. */
const HostedSheet = ({
  ref,
  title,
  onDismiss,
  snapPoints = DEFAULT_SNAP_POINTS,
  contentHeight = true,
  children,
}: BottomSheetProps) => {
  const theme = useTheme();
  const { colors, roundness } = theme;
  const { height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const bridge = useContextBridge();
  const [life] = useState(createSheetLife);
  // Drawn together with what the toolkit changes, which a subscription would not be.
  const [phase, setPhase] = useState(life.latest.phase);
  const isOpen = isShown({ phase });
  const outerSheets = useContext(InnerSheetsContext);
  const innerSheets = useRef(new Set<() => void>()).current;

  const modal = useRef<BottomSheetModal>(null);
  const reportDismiss = useRef(onDismiss);
  reportDismiss.current = onDismiss;
  const step = useCallback(
    (event: SheetEvent) => {
      const wasShown = isShown(life.latest);
      const order = life.step(event);
      setPhase(life.latest.phase);
      // From now on its rows move under the finger, also when it was caught on its way out.
      if (!wasShown && isShown(life.latest)) pageHasMoved();
      if (order) modal.current?.[order]();
    },
    [life],
  );
  const present = useCallback(() => {
    // The keyboard of a field behind the sheet would lie on its rows.
    if (life.latest.phase === 'gone') Keyboard.dismiss();
    step('present');
  }, [life, step]);
  const dismiss = useCallback(() => step('dismiss'), [step]);
  useImperativeHandle(ref, () => ({ present, dismiss }), [present, dismiss]);
  // From the press that calls it: a quick second thought would otherwise reach the page behind.
  useBackButton(isOpen || phase === 'called', dismiss);
  // A message at the bottom would lie on the sheet's rows.
  const { keepAtTop } = useSnackbars();
  useEffect(() => (isOpen ? keepAtTop() : undefined), [isOpen, keepAtTop]);
  useEffect(() => {
    if (!isOpen || !outerSheets) return;
    outerSheets.add(dismiss);
    return () => {
      outerSheets.delete(dismiss);
    };
  }, [isOpen, outerSheets, dismiss]);

  const handleMove = (to: number) => {
    const wasShown = isShown(life.latest);
    step(to >= 0 ? 'slidesIn' : 'slidesOut');
    // Told again once it has arrived: by then, the keyboard may be there for another field.
    if (!wasShown || isShown(life.latest)) return;
    Keyboard.dismiss();
    for (const dismissInner of innerSheets) dismissInner();
  };
  const handleDismiss = () => {
    step('isGone');
    reportDismiss.current?.();
    if (life.latest.wish === 'present') present();
  };

  // Whoever catches it while it slides out may pull it up again, and the toolkit tells nothing of that.
  const handleTouch = useCallback(() => {
    if (life.latest.phase === 'leaving') step('slidesIn');
    return false;
  }, [life, step]);

  const handle = useMemo(
    () => () => (
      <View style={styles.header} onStartShouldSetResponderCapture={handleTouch}>
        <View style={[styles.grip, { backgroundColor: colors.outline }]} />
        {typeof title === 'string' ? (
          <Text variant="titleMedium" accessibilityRole="header" numberOfLines={2} style={styles.title}>
            {title}
          </Text>
        ) : (
          title
        )}
      </View>
    ),
    [title, colors.outline, handleTouch],
  );

  const backdrop = useCallback(
    (props: BottomSheetBackdropProps) => <Backdrop {...props} onPress={dismiss} />,
    [dismiss],
  );
  const { visits } = life;
  const container = useMemo(() => createContainer(life, visits), [life, visits]);
  const isLeaving = useCallback(() => isGoing(life.latest), [life]);

  const content = (
    <DialogFrame
      isOpen={isOpen}
      accessibilityLabel={typeof title === 'string' ? title : undefined}
      style={!contentHeight && styles.fill}
    >
      {bridge(
        <IsLeavingContext.Provider value={isLeaving}>
          <InnerSheetsContext.Provider value={innerSheets}>{children}</InnerSheetsContext.Provider>
        </IsLeavingContext.Provider>,
      )}
    </DialogFrame>
  );
  return (
    <BottomSheetModal
      ref={modal}
      stackBehavior="push"
      containerComponent={container}
      topInset={top}
      snapPoints={contentHeight ? undefined : snapPoints}
      enableDynamicSizing={contentHeight}
      // Lists inside scroll by themselves; the sheet is pulled by its head.
      enableContentPanningGesture={false}
      keyboardBehavior={contentHeight ? 'interactive' : 'extend'}
      keyboardBlurBehavior="restore"
      // Android no longer makes the window smaller for the keyboard, whatever the app's manifest says.
      android_keyboardInputMode="adjustPan"
      // The toolkit would tell screen readers of a slider.
      accessible={false}
      accessibilityRole={null}
      accessibilityLabel={null}
      backgroundComponent={Background}
      backdropComponent={backdrop}
      handleComponent={handle}
      backgroundStyle={{
        backgroundColor: getSheetColor(theme),
        borderRadius: roundness * 7,
      }}
      onAnimate={(_from, to) => handleMove(to)}
      // Where the member has reduced movements, the toolkit tells only that the sheet has arrived.
      onChange={handleMove}
      onDismiss={handleDismiss}
    >
      {contentHeight ? (
        <BottomSheetView style={{ maxHeight: height * 0.85 - top }}>{content}</BottomSheetView>
      ) : (
        content
      )}
    </BottomSheetModal>
  );
};

const styles = StyleSheet.create({
  header: { alignItems: 'center', paddingTop: 8, paddingBottom: 8, gap: 12 },
  grip: { width: 32, height: 4, borderRadius: 2 },
  title: { paddingHorizontal: 24, paddingBottom: 4, textAlign: 'center' },
  fill: { flex: 1 },
});

/** A sheet that stands below no host brings its own. */
export const BottomSheet = (props: BottomSheetProps) =>
  useContext(IsHostedContext) ? (
    <HostedSheet {...props} />
  ) : (
    <BottomSheetHost>
      <HostedSheet {...props} />
    </BottomSheetHost>
  );
