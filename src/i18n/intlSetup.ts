import { installDateRanges } from './dateRanges';
import { installCommonServices } from './polyfills';

installCommonServices();
installDateRanges();
