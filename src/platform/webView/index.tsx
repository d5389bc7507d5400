import { WebView as NativeWebView } from 'react-native-webview';
import type { WebViewProps } from './WebView';

// Left to itself, the library hands every scheme that is not listed to the system, which opens apps with it.
const EVERY_ADDRESS = ['*'];

const isWebAddress = ({ url }: { url: string }) => /^https?:/i.test(url);

/** A web page inside the app. */
export const WebView = ({ onShouldStartLoadWithRequest = isWebAddress, ...rest }: WebViewProps) => (
  <NativeWebView
    {...rest}
    originWhitelist={EVERY_ADDRESS}
    onShouldStartLoadWithRequest={onShouldStartLoadWithRequest}
  />
);
