export { AppIntroBottomsheet } from '@/app/update/AppIntroBottomsheet';
export { AppUpdateDialog } from '@/app/update/AppUpdateDialog';
export { LogoutDialog } from '@/screens/auth/LogoutDialog';
export { SpaceAvatar } from '@/screens/space/chooser/SpaceAvatar';
export { SpaceListItem } from '@/screens/space/chooser/SpaceListItem';
export { SpaceSelectBottomSheet } from '@/screens/space/chooser/SpaceSelectBottomSheet';
export { SpacesSelectList } from '@/screens/space/chooser/SpacesSelectList';
export { SpaceLocked } from '@/screens/space/SpaceLocked';
export { PostTextInput } from '@/ui/publish/compose/text/PostTextInput';
export { ShareOnSocial } from '@/ui/publish/share/ShareOnSocial';
export { Attachments } from '@/ui/shared/attachments/Attachments';
export { Badge } from '@/ui/shared/Badge';
export { BlockTitle } from '@/ui/shared/BlockTitle';
export { BackButton } from '@/ui/shared/buttons/BackButton';
export { CancelButton } from '@/ui/shared/buttons/CancelButton';
export { LinkButton } from '@/ui/shared/buttons/LinkButton';
export { SendButton } from '@/ui/shared/buttons/SendButton';
export { SubmitButton } from '@/ui/shared/buttons/SubmitButton';
export { Agenda } from '@/ui/shared/calendar/Agenda';
export { AgendaList } from '@/ui/shared/calendar/AgendaList';
export { ExpandableCalendar } from '@/ui/shared/calendar/ExpandableCalendar';
export { Timeline } from '@/ui/shared/calendar/Timeline';
export { useCalendarTheme } from '@/ui/shared/calendar/useCalendarTheme';
export { WeekCalendar } from '@/ui/shared/calendar/WeekCalendar';
export { SnAvatar } from '@/ui/shared/channels/SnAvatar';
export { SnIcon } from '@/ui/shared/channels/SnIcon';
export {
  SocialNetwork,
  SocialNetworkTitle,
  useSocialNetwork,
  useSocialNetworkLabel,
} from '@/ui/shared/channels/SocialNetwork';
export { TimeAgo } from '@/ui/shared/datetime/TimeAgo';
export { EmptyState } from '@/ui/shared/feedback/EmptyState';
export { Logo } from '@/ui/shared/icon/Logo';
export { CountItemsMore } from '@/ui/shared/list/CountItemsMore';
export { ListItemSeparatorComponent } from '@/ui/shared/list/ListItemSeparatorComponent';
export { SwipeAction } from '@/ui/shared/list/SwipeAction';
export { MacroActionBar } from '@/ui/shared/macros/MacroActionBar';
export { MacrosBottomSheet } from '@/ui/shared/macros/MacrosBottomSheet';
export { TransparentOverlay } from '@/ui/shared/media/TransparentOverlay';
export { CommentItem } from '@/ui/shared/notes/CommentItem';
export { NotesText } from '@/ui/shared/notes/NotesText';
export { TextWithMentions } from '@/ui/shared/notes/TextWithMentions';
export { NavigationBar } from '@/ui/shared/notesEditor/NavigationBar';
export { NotesEditor } from '@/ui/shared/notesEditor/NotesEditor';
export { ListKeyboardAvoidingView } from '@/ui/shared/page/ListKeyboardAvoidingView';
export { ColorSelect } from '@/ui/shared/pickers/ColorSelect';
export {
  bottomSheetListStyles,
  useBottomSheetListContentContainerStyle,
} from '@/ui/shared/selectList/bottomSheetListStyles';
export { SearchInputWithItems } from '@/ui/shared/selectList/SearchInputWithItems';
export { SelectFlatList } from '@/ui/shared/selectList/SelectFlatList';
export { SelectListDone } from '@/ui/shared/selectList/SelectListDone';
export { SelectListHeader, useSelectListHeader } from '@/ui/shared/selectList/SelectListHeader';
export { SelectListItem } from '@/ui/shared/selectList/SelectListItem';
export { SelectSectionList } from '@/ui/shared/selectList/SelectSectionList';
export { useSelectListBottomSheet } from '@/ui/shared/selectList/useSelectListBottomSheet';
export { useSelectListProps } from '@/ui/shared/selectList/useSelectListProps';
export { BottomSheetBase, BottomSheetBaseSelect } from '@/ui/shared/sheet/BottomSheetBase';
export { StoryItem } from '@/ui/shared/stories/StoryItem';
export { EmailInput } from '@/ui/shared/textInput/EmailInput';
export { PasswordInput } from '@/ui/shared/textInput/PasswordInput';
export { SearchInput } from '@/ui/shared/textInput/SearchInput';
export * from './selectBottomSheetIndex';
export * from './spaceEntityPickersIndex';
