export { LocationSearch } from '@/ui/publish/compose/location/LocationSearch';
export { NetworkLocationSearch } from '@/ui/publish/compose/location/NetworkLocationSearch';
export { FirstComment } from '@/ui/publish/compose/shared/FirstComment';
export { IsDeliveryTypeNotification } from '@/ui/publish/compose/shared/IsDeliveryTypeNotification';
export { MobileNotifyUsers } from '@/ui/publish/compose/shared/MobileNotifyUsers';
export { Unsupported } from '@/ui/publish/compose/shared/Unsupported';
