import type { StyleProp, ViewStyle } from 'react-native';

interface LoadEvent {
  nativeEvent: { title?: string };
}

export interface WebViewProps {
  source: { uri: string };
  /** Keeps nothing of the visit. */
  incognito?: boolean;
  sharedCookiesEnabled?: boolean;
  domStorageEnabled?: boolean;
  /** Shows an indicator until the first page is there. */
  startInLoadingState?: boolean;
  onLoadStart?: (event: LoadEvent) => void;
  onLoad?: (event: LoadEvent) => void;
  /** Also after a page that could not be loaded. */
  onLoadEnd?: (event: LoadEvent) => void;
  /** Asked before each address; false keeps the page where it is. */
  onShouldStartLoadWithRequest?: (request: { url: string }) => boolean;
  style?: StyleProp<ViewStyle>;
}
