import { WebView } from '@/platform/webView';

/** A web page inside the app. */
export const Webview = WebView;
