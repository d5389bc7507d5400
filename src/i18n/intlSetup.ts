import { installCommonServices } from './polyfills';

installCommonServices();
