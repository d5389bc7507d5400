interface AlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

export interface SystemAlert {
  title: string;
  message?: string;
  /** Without any, the system offers its own. */
  buttons?: AlertButton[];
  /** Whether a tap outside closes it, where the system allows that. */
  cancelable?: boolean;
}
