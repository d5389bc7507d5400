export { AppIntroBottomsheet } from '@/app/update/AppIntroBottomsheet';
export { AppUpdateDialog } from '@/app/update/AppUpdateDialog';
export { LogoutDialog } from '@/screens/auth/LogoutDialog';
export { SpaceAvatar } from '@/screens/space/chooser/SpaceAvatar';
export { SpaceListItem } from '@/screens/space/chooser/SpaceListItem';
export { SpaceSelectBottomSheet } from '@/screens/space/chooser/SpaceSelectBottomSheet';
export { SpacesSelectList } from '@/screens/space/chooser/SpacesSelectList';
export { SwipeAction } from '@/screens/space/chooser/SwipeAction';
export { SpaceLocked } from '@/screens/space/SpaceLocked';
export { Agenda } from '@/ui/shared/Agenda';
export { AgendaList } from '@/ui/shared/AgendaList';
export { Attachments } from '@/ui/shared/Attachments';
export { BackButton } from '@/ui/shared/BackButton';
export { Badge } from '@/ui/shared/Badge';
export { BlockTitle } from '@/ui/shared/BlockTitle';
export { BottomSheetBase, BottomSheetBaseSelect } from '@/ui/shared/BottomSheetBase';
export {
  bottomSheetListStyles,
  useBottomSheetListContentContainerStyle,
} from '@/ui/shared/bottomSheetListStyles';
export { CancelButton } from '@/ui/shared/CancelButton';
export { ColorSelect } from '@/ui/shared/ColorSelect';
export { CountItemsMore } from '@/ui/shared/CountItemsMore';
export { SnAvatar } from '@/ui/shared/channels/SnAvatar';
export { SnIcon } from '@/ui/shared/channels/SnIcon';
export {
  SocialNetwork,
  SocialNetworkTitle,
  useSocialNetwork,
  useSocialNetworkLabel,
} from '@/ui/shared/channels/SocialNetwork';
export { EmailInput } from '@/ui/shared/EmailInput';
export { EmptyState } from '@/ui/shared/EmptyState';
export { ExpandableCalendar } from '@/ui/shared/ExpandableCalendar';
export { LinkButton } from '@/ui/shared/LinkButton';
export { ListItemSeparatorComponent } from '@/ui/shared/ListItemSeparatorComponent';
export { Logo } from '@/ui/shared/Logo';
export { CommentItem } from '@/ui/shared/notes/CommentItem';
export { NotesText } from '@/ui/shared/notes/NotesText';
export { TextWithMentions } from '@/ui/shared/notes/TextWithMentions';
export { TransparentOverlay } from '@/ui/shared/notes/TransparentOverlay';
export { NavigationBar } from '@/ui/shared/notesEditor/NavigationBar';
export { NotesEditor } from '@/ui/shared/notesEditor/NotesEditor';
export { PasswordInput } from '@/ui/shared/PasswordInput';
export { SearchInput } from '@/ui/shared/SearchInput';
export { SearchInputWithItems } from '@/ui/shared/SearchInputWithItems';
export { SelectFlatList } from '@/ui/shared/SelectFlatList';
export { SelectListDone } from '@/ui/shared/SelectListDone';
export { SelectListHeader, useSelectListHeader } from '@/ui/shared/SelectListHeader';
export { SelectListItem } from '@/ui/shared/SelectListItem';
export { SelectSectionList } from '@/ui/shared/SelectSectionList';
export { SendButton } from '@/ui/shared/SendButton';
export { SubmitButton } from '@/ui/shared/SubmitButton';
export { ListKeyboardAvoidingView } from '@/ui/shared/stories/ListKeyboardAvoidingView';
export { StoryItem } from '@/ui/shared/stories/StoryItem';
export { TimeAgo } from '@/ui/shared/stories/TimeAgo';
export { Timeline } from '@/ui/shared/Timeline';
export { useCalendarTheme } from '@/ui/shared/useCalendarTheme';
export { useSelectListBottomSheet } from '@/ui/shared/useSelectListBottomSheet';
export { useSelectListProps } from '@/ui/shared/useSelectListProps';
export { WeekCalendar } from '@/ui/shared/WeekCalendar';
export * from './selectBottomSheetIndex';
export * from './spaceEntityPickersIndex';
