import type { NavigatorScreenParams } from '@react-navigation/native';

/** What a sign-in link or the pages of the sign-in stack hand to the login page, as it stood in the link. */
export interface LoginRouteParams {
  mail?: string;
  /** An access token that the link carries. */
  tokenId?: string;
  user?: string;
  expires?: string;
  hash?: string;
  isMobile?: string;
}

export type UserLoginStackParamList = {
  Login: LoginRouteParams | undefined;
  ForgotPassword: { mail?: string } | undefined;
  TfaLogin: { tokenId?: string } | undefined;
  GetSigninLink: { mail?: string } | undefined;
  SSOLogin: { mail?: string } | undefined;
  SSOLoginWebview: { uri: string };
};

export interface SpaceHomeRouteParams {
  /** A missing or unknown space is resolved to the current or the first one. */
  spaceId?: string;
  screen?: string;
  params?: object;
}

export type RootStackParamList = {
  SpaceHome: SpaceHomeRouteParams | undefined;
  SpaceLocked: { restrictMobileAccess?: boolean } | undefined;
  NoSpaceFound: undefined;
  UserLogin: NavigatorScreenParams<UserLoginStackParamList> | undefined;
};
