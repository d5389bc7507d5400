import type { NavigationAction, NavigatorScreenParams } from '@react-navigation/native';
import type { Attachment } from '@/shared/records/attachment';

/** What a sign-in link or the pages of the sign-in stack hand to the login page, as it stood in the link. */
export interface LoginRouteParams {
  mail?: string;
  /** An access token that the link carries. */
  tokenId?: string;
  user?: string;
  expires?: string;
  hash?: string;
  isMobile?: string;
  /** These values come from a single sign-on that the member has begun, with an address of their own. No link can say so. */
  isFromSso?: boolean;
}

export interface TfaLoginRouteParams {
  /** Vouches for the member until their code has been verified. */
  tokenId?: string;
  /** The member has not typed a password, but opened a link. */
  isByLink?: boolean;
}

export type UserLoginStackParamList = {
  Login: LoginRouteParams | undefined;
  ForgotPassword: { mail?: string } | undefined;
  TfaLogin: TfaLoginRouteParams | undefined;
  GetSigninLink: { mail?: string } | undefined;
  SSOLogin: { mail?: string } | undefined;
  SSOLoginWebview: { uri: string; isByLink?: boolean };
};

export interface SpaceHomeRouteParams {
  /** A missing or unknown space is resolved to the current or the first one. */
  spaceId?: string;
  screen?: string;
  params?: object;
}

export type SpaceDashboardParamList = {
  ConversationListTab: { folderType?: string; folderId?: string } | undefined;
  PlannerTab: { composeSuccess?: boolean } | undefined;
  SettingsTab: undefined;
};

/** The section of a project from whose inbox a conversation was opened. */
export interface ProjectSectionParams {
  projectId: string;
  sectionId: string;
}

export interface ConversationDetailRouteParams {
  conversationId: string;
  section?: ProjectSectionParams;
}

export type SpaceStackParamList = {
  Dashboard: NavigatorScreenParams<SpaceDashboardParamList> | undefined;
  ConversationDetail: ConversationDetailRouteParams;
  /** `backAction` is dispatched after a successful submission in place of going back. */
  Compose: { mode?: string; param?: string; editId?: string; backAction?: NavigationAction } | undefined;
  ContactDetail: { contactId: string };
  ManageContactDetail: { contactId: string };
  ContactConversationsList: { contactId: string };
  ContactNotes: { contactId: string };
  PostDetail: { postId: string };
  PostList: { date: string };
  Gallery: { media?: Attachment[] } | undefined;
  InstagramShare: { postId: string };
  TikTokShare: { postId: string };
};

export type RootStackParamList = {
  SpaceHome: SpaceHomeRouteParams | undefined;
  SpaceLocked: { restrictMobileAccess?: boolean } | undefined;
  NoSpaceFound: undefined;
  UserLogin: NavigatorScreenParams<UserLoginStackParamList> | undefined;
};
