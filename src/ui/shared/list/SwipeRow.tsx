import { type ReactNode, startTransition, useEffect, useState } from 'react';
import {
  type AccessibilityActionEvent,
  type AccessibilityActionInfo,
  Animated,
  PanResponder,
  StyleSheet,
  View,
} from 'react-native';
import { triggerLightHaptic } from '@/platform/haptics';
import { SwipeAction } from './SwipeAction';
import { swipedRow } from './swipedRow';

export interface RowAction {
  icon: string;
  label: string;
  color: string;
  /** For screen readers: the label and what the action is done to. */
  accessibilityLabel: string;
  onPress: () => void;
}

/** For the row itself, so that a swipe is no press and a screen reader can do without swiping. */
interface SwipeRowHandlers {
  onPress: () => void;
  accessibilityActions: readonly AccessibilityActionInfo[];
  onAccessibilityAction: (event: AccessibilityActionEvent) => void;
}

interface Props {
  /** Uncovered at the end of the row by a swipe to the left, in this order. */
  actions: readonly RowAction[];
  onPress?: () => void;
  /** The ground that the row stands on: it covers the actions. */
  color: string;
  children: (handlers: SwipeRowHandlers) => ReactNode;
}

const START = 8;
const SHORTEST = 44;

/** What moves a row. It asks nothing of a row that nobody swipes: lists draw hundreds of them. */
class Swipe {
  readonly offset = new Animated.Value(0);
  /** How far the row opens; 0 until its actions have been measured, which a quick swipe does not wait for. */
  private width = 0;
  isOpen = false;
  /** A mouse that ends its swipe over the row clicks it as well. */
  isMoving = false;

  constructor(private readonly onBegin: () => void) {}

  readonly handlers = PanResponder.create({
    onMoveShouldSetPanResponderCapture: (_event, { dx, dy }) =>
      Math.abs(dx) > START && Math.abs(dx) > 2 * Math.abs(dy) && (dx < 0 || this.isOpen),
    // The list below must not take a swipe over for a scroll.
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: () => {
      this.isMoving = true;
      this.onBegin();
    },
    onPanResponderMove: (_event, { dx }) => this.offset.setValue(this.limit(dx)),
    onPanResponderRelease: (_event, { dx, vx }) => {
      const reach = dx + 150 * vx;
      this.end(this.width ? this.limit(reach) < -this.width / 2 : reach < -SHORTEST);
    },
    onPanResponderTerminate: () => this.end(this.isOpen),
  }).panHandlers;

  measure(width: number) {
    this.width = width;
    if (this.isOpen) this.settle(true);
  }

  readonly close = () => this.settle(false);
  readonly open = () => this.settle(true);

  private limit(distance: number) {
    return Math.min(0, Math.max(-this.width, distance - (this.isOpen ? this.width : 0)));
  }

  private end(isOpen: boolean) {
    if (isOpen && !this.isOpen) triggerLightHaptic();
    this.settle(isOpen);
    setTimeout(() => {
      this.isMoving = false;
    }, 0);
  }

  private settle(isOpen: boolean) {
    this.isOpen = isOpen;
    if (isOpen) swipedRow.opened(this);
    else swipedRow.closed(this);
    Animated.spring(this.offset, {
      toValue: isOpen ? -this.width : 0,
      overshootClamping: true,
      speed: 20,
      useNativeDriver: true,
    }).start();
  }
}

/** A row of a list that a swipe to the left moves aside, off its actions. */
export const SwipeRow = ({ actions, onPress, color, children }: Props) => {
  const [hasBegun, setHasBegun] = useState(false);
  const [isDrawn, setDrawn] = useState(false);
  useEffect(() => startTransition(() => setDrawn(true)), []);
  const [swipe] = useState(() => new Swipe(() => setHasBegun(true)));
  const row = children({
    onPress: () => {
      if (swipe.isMoving) return;
      if (swipe.isOpen) swipe.close();
      else onPress?.();
    },
    accessibilityActions: actions.map((action) => ({ name: action.label, label: action.accessibilityLabel })),
    onAccessibilityAction: ({ nativeEvent }) =>
      actions.find(({ label }) => label === nativeEvent.actionName)?.onPress(),
  });
  return (
    // Keys reach the actions behind a row that has the focus.
    <View {...swipe.handlers} onFocus={() => setHasBegun(true)} style={styles.row}>
      <Animated.View
        style={[
          styles.cover,
          hasBegun && { backgroundColor: color, transform: [{ translateX: swipe.offset }] },
        ]}
      >
        {row}
      </Animated.View>
      {isDrawn && (
        <View
          onLayout={({ nativeEvent }) => swipe.measure(nativeEvent.layout.width)}
          onFocus={swipe.open}
          style={[styles.actions, !hasBegun && styles.waiting]}
        >
          {actions.map(({ icon, label, color: ground, accessibilityLabel, onPress: act }) => (
            <SwipeAction
              key={label}
              iconName={icon}
              label={label}
              accessibilityLabel={accessibilityLabel}
              style={{ backgroundColor: ground }}
              onPress={() => {
                swipe.close();
                act();
              }}
            />
          ))}
        </View>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  // Browsers would take a sideways move for their own, and mark the text that it crosses.
  row: { overflow: 'hidden', touchAction: 'pan-y', userSelect: 'none' } as object,
  // After the row come its actions, for keys and screen readers too.
  cover: { zIndex: 1 },
  actions: { position: 'absolute', top: 0, bottom: 0, right: 0, flexDirection: 'row' },
  // Neither seen nor read out nor reached by keys.
  waiting: { opacity: 0, visibility: 'hidden' } as object,
});
