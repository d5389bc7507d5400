export { ChannelOrGroupBottomSheet } from '@/ui/shared/channels/ChannelOrGroupBottomSheet';
export { ChannelOrGroupItem } from '@/ui/shared/channels/ChannelOrGroupItem';
export { ChannelOrGroupSelect } from '@/ui/shared/channels/ChannelOrGroupSelect';
export { ChannelOrGroupSelectList } from '@/ui/shared/channels/ChannelOrGroupSelectList';
