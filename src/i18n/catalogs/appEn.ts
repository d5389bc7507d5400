import type { MessageCatalog } from './MessageCatalog';

/** Merged last. A new text of the app goes here and, in the same change, to `appJa`. */
export const appEn = {
  'aiAssistant.compose.preview.use': 'Update',
  'compose.approval.unfinished':
    '{type, select, WORKFLOW{Select a workflow. Without one, the post is not sent for approval.} other{Select an approver. Without one, the post is not sent for approval.}}',
  'compose.changedByOthers.message':
    'Somebody has changed this post since you opened it. Do you want to replace their version with yours?',
  'compose.changedByOthers.replace': 'Replace',
  'compose.changedByOthers.title': 'Post has changed',
  'compose.channelGone': 'The profile of this post is no longer connected, so it can’t be edited.',
  'compose.earlierVersion.message':
    'An earlier version of this post has already been sent. Do you want to send this one as well?',
  'compose.earlierVersion.send': 'Send as well',
  'compose.earlierVersion.title': 'Already sent',
  'compose.editedPostGone': 'The post is gone. What you had changed can go on as a new post.',
  'compose.editResumed': 'Your unsaved changes from earlier are back.',
  'compose.instagram.goesOutWithout':
    'Unavailable for {profilesList}, where the post will be published without it',
  'compose.lostChannels.message':
    'This post can’t be published to profiles that are no longer connected: {profilesList}',
  'compose.lostChannels.removed': 'a removed profile',
  'compose.lostChannels.takeOut': 'Remove',
  'compose.mediaFailed.goOn': 'Go on without them',
  'compose.mediaFailed.message':
    'Some media of this post could not be uploaded. Do you want to go on without them?',
  'compose.mediaFailed.title': 'Media are missing',
  'compose.mediaGone': 'Some media of this post no longer exist, and were taken out.',
  'compose.notEditable': 'This post can no longer be edited. What you changed can go on as a new post.',
  'compose.publishNow': 'Send now',
  'compose.storiesUnsupported': 'Editing stories is currently not supported on this device.',
  'compose.textsUnsaved.goOn': 'Go on without it',
  'compose.textsUnsaved.message':
    'What you wrote about a picture of this post has not been saved. Do you want to go on without it?',
  'compose.textsUnsaved.title': 'A text is not saved',
  'compose.unfinishedItem':
    '“{item}” has not been added. Open the field again, and press Send on the keyboard.',
  'conversation.changeState': '{convState, select, OPEN{Open} CLOSE{Closed} SNOOZED{Snoozed} other{Open}}',
  'conversation.stateWithCount': '{state} ({count})',
  'conversation.unread': 'Unread',
  'draft.older': 'You have an older draft here.',
  'draft.older.add': 'Add it',
  'draft.unkept':
    'Your device can’t keep what you write, maybe because it is full. Send it before you close the app.',
  'engage.message.reaction':
    '{type, select, PRAISE{Celebrate} EMPATHY{Love} INTEREST{Insightful} APPRECIATION{Support} ENTERTAINMENT{Funny} LOVE{Love} WOW{Wow} HAHA{Haha} SORRY{Sad} ANGRY{Angry} other{Like}}',
  'engage.message.recommendationOf': '{recommendation} {name}',
  'engage.newWords': 'The customer has written something new. Please take another look.',
  'engage.replyBox.dmLink': 'Direct message link',
  'engage.reply.answeredMeanwhile':
    'A colleague has answered meanwhile. Check the conversation before you send this.',
  'engage.reply.tooManyMedias':
    '{max, plural, =0{Media can’t be sent here. Remove them to send your reply.} =1{Only one media item can be sent with this reply. Remove the others.} other{Only # media items can be sent with this reply. Remove the others.}}',
  'engage.reply.unsure': 'This may have gone out already. Check the conversation before you send it again.',
  'engage.sectionConversationGone': 'This conversation was closed or moved, and is no longer shown here.',
  'engage.unrunMacro.description':
    'Your note is saved, but the actions of its macro may not have run: {actions}.',
  'engage.unrunMacro.dismiss': 'Dismiss',
  'engage.unrunMacro.run': 'Run now',
  'failure.interrupted': 'The app was closed, or you signed out, before this was done.',
  'failure.more': '{count} more',
  'failure.open': 'Open',
  'failure.post': '{network} {channel} “{words}”',
  'failure.title':
    '{what, select, reply{Check your reply to {name}} privateReply{Check your reply to {name}} note{Check your note about {name}} macro{Check the macro for {name}} post{Check your post “{name}”} other{Check {name}}}',
  'kit.chosenDay': 'Selected',
  'kit.close': 'Close',
  'kit.foldCalendar': 'Show the month or the week',
  'kit.next': 'Next',
  'kit.openMedia': 'Open media',
  'kit.openMenu': 'Open menu',
  'kit.previous': 'Previous',
  'kit.rangeEnd': 'End',
  'kit.rangeStart': 'Start',
  'kit.typeTime': 'Type the time or choose it on the clock',
  'login.linkUnusable': 'This sign-in link can’t be used. Ask for a new one.',
  'login.otherAccount.agree': 'Delete and sign in',
  'login.otherAccount.message':
    'The link you opened signs you in to this account. Unsent texts that another account has on this device will be deleted.',
  'login.otherAccount.title': 'Sign in to another account?',
  'login.sessionEnded': 'Your session has ended. Log in again to carry on.',
  'media.pickers.failed': 'Your photos couldn’t be opened. Close the app, then try again.',
  'media.uploadsCutOff':
    'Some media were still being uploaded when the app was closed. Please add them again.',
  'mediaUploadItem.unsupported': 'Media type not supported',
  'notesEditor.send': 'Send now',
  'page.back': 'Go back',
  'pageFailed.description': 'Something in it went wrong. Try again, or go back and carry on elsewhere.',
  'pageFailed.title': "We couldn't show this page",
  'planner.dayWithPosts': 'Has posts',
  'planner.loadFailed':
    '{failedLoad, select, more{We couldn’t load more posts.} refresh{We couldn’t load the posts.} other{}}',
  'planner.noProjects': 'No items found!',
  'planner.projectGone': 'This project is no longer available.',
  'planner.sectionOnWeb': 'You can see this section on the web.',
  'postDetail.approvedByOne': 'Your approval has been recorded. The post still needs further approval.',
  'postDetail.changed': 'This post has changed. Please take another look.',
  'spaceHome.tabs.spoken': '{title}, tab, {position} of {count}',
  'startFailed.description': 'Check your connection, then try again.',
  'startFailed.title': "We couldn't load your account",
  'textSent.earlierVersion':
    'What you sent before has arrived after all. Send again if you want this version to go out as well.',
  'textSent.unsure':
    'We can’t tell yet whether what you sent before has arrived. Check the messages above, then try again.',
  tryAgain: 'Try again',
} as const satisfies MessageCatalog;
