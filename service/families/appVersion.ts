import { on } from '../contract';

export const appVersion = [
  on('GET /app-version-report', { access: 'anyone' }, ({ world }) => world.appVersion),
];
