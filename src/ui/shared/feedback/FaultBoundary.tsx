import { Component, type ReactNode } from 'react';
import { useAnalytics } from '@/core/analytics/useAnalytics';

interface Props {
  children: ReactNode;
  /** What stands in place of the children that cannot be drawn. `tryAgain` draws them anew. */
  fallback: (tryAgain: () => void) => ReactNode;
  /** The record that the children draw. Another one is tried anew. */
  value?: unknown;
}

class Boundary extends Component<Props & { onFault: (error: unknown) => void }, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown) {
    this.props.onFault(error);
  }

  override componentDidUpdate(previousProps: Props, { hasFailed }: { hasFailed: boolean }) {
    if (hasFailed && previousProps.value !== this.props.value) this.tryAgain();
  }

  private readonly tryAgain = () => this.setState({ hasFailed: false });

  override render() {
    return this.state.hasFailed ? this.props.fallback(this.tryAgain) : this.props.children;
  }
}

/** Without it one record that a component cannot draw would leave the whole app white. The fault is reported. */
export const FaultBoundary = (props: Props) => (
  <Boundary {...props} onFault={useAnalytics().captureException} />
);
