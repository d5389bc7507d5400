export * from '@/api/http/ApiContainer';
export * from '@/api/http/ApiContainerProvider';
export * from '@/api/http/AxiosApiService';
export * from '@/api/http/AxiosProvider';
export { useApiHeaders } from '@/api/http/apiHeaders';
export { DEFAULT_API_HEADERS } from '@/api/http/defaultApiHeaders';
export * from '@/api/http/MobileApiService';
export * from '@/api/mobileServices';
export { PusherContext, PusherProvider, usePusher } from '@/store/core/realtime/PusherProvider';
