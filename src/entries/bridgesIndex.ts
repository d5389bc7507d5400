export { ExternalShareProvider } from '@/app/bridges/ExternalShareProvider';
export { FirebaseProvider, registerBackgroundMessageHandler } from '@/app/bridges/FirebaseProvider';
