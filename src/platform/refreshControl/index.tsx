// Named like its counterpart for the browser, which the bundler would not find beside a file without JSX.
export { RefreshControl } from 'react-native';
