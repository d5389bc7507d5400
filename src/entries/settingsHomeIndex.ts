export { SettingsHome } from '@/screens/space/settings/SettingsHome';
