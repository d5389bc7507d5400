interface AlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

export interface SystemAlert {
  title: string;
  message?: string;
  buttons: AlertButton[];
  /** Whether a tap outside closes it, where the system allows that. */
  cancelable?: boolean;
}
