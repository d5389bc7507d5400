export { launchCamera, launchImageLibrary } from '@/platform/mediaPicker';
