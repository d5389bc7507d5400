import type { User, UserSettings } from '@/shared/records/user';
import { AbstractModelApiService } from './http/AbstractModelApiService';

export interface LoginRequest {
  mail: string;
  pass: string;
}

export interface LoginResponse {
  /** The access token. */
  tokenId?: string;
  login?: boolean;
  /** False while a second factor is due; absent means complete. */
  tfaComplete?: boolean;
}

/** What the e-mailed sign-in link carries, handed on as it came. */
export interface MagicLinkLoginRequest {
  expires?: string;
  hash?: string;
  isMobile?: string;
  user?: string;
}

export interface TfaVerifyRequest {
  code: string;
}

export interface SsoLoginRequest {
  mail: string;
}

export interface SigninLinkRequest {
  email: string;
}

export interface PasswordResetRequest {
  mail: string;
}

export interface ProfileStatus {
  statusEmoji: string;
  statusText: string;
  statusExpireAt: string | null;
}

/** The ways in. The paths carry no version. */
export class UserLoginApiService extends AbstractModelApiService {
  checkUserExist(body: object) {
    return this.api.post<unknown>('/user_exists', undefined, body);
  }

  /** Where the member's identity provider asks for the sign-in. */
  ssoLogin(body: SsoLoginRequest) {
    return this.api.post<{ ssoUrl: string }>('/sso_url', undefined, body);
  }

  verifyTfa(body: TfaVerifyRequest) {
    return this.api.post<LoginResponse>('/user_tfa_verify', undefined, body);
  }

  /** Before there is a stored token: the provisional one of the sign-in vouches for the member. */
  verifyTfaMobile(body: TfaVerifyRequest, provisionalToken: string) {
    return this.api.post<LoginResponse>('/user_tfa_verify', undefined, body, {
      headers: { Authorization: `Bearer ${provisionalToken}` },
    });
  }

  getLoginLink(body: SigninLinkRequest) {
    return this.api.post<unknown>('/user_request_magic_link', undefined, body);
  }

  resetPassword(body: PasswordResetRequest) {
    return this.api.post<unknown>('/password_reset', undefined, body);
  }

  login(body: LoginRequest) {
    return this.api.post<LoginResponse>('/login', undefined, body);
  }

  loginMobile(body: LoginRequest) {
    return this.login(body);
  }

  magicLinkLogin(body: MagicLinkLoginRequest) {
    return this.api.post<LoginResponse>('/magic_link_login', undefined, body);
  }

  magicLinkLoginMobile(body: MagicLinkLoginRequest) {
    return this.magicLinkLogin(body);
  }

  /** Whom a token would sign in, before anything is done with it. */
  whoIs(token: string) {
    return this.api.get<User>('/v1/me', undefined, undefined, {
      headers: { Authorization: `Bearer ${token}` },
    });
  }
}

/** The signed-in member. */
export class UserApiService extends AbstractModelApiService {
  getMe() {
    return this.api.get<User>('/v1/me');
  }

  getSettings() {
    return this.api.get<UserSettings>('/me/settings');
  }

  updateSettings(changes: UserSettings) {
    return this.api.post<UserSettings>('/me/settings', undefined, changes);
  }

  updateEmail(body: object) {
    return this.api.post<unknown>('/me/settings', undefined, body);
  }

  updatePassword(body: object) {
    return this.api.post<unknown>('/me/settings', undefined, body);
  }

  updatePicture(body: object) {
    return this.api.post<unknown>('/me/photo_upload', undefined, body);
  }

  removePicture() {
    return this.api.delete<unknown>('/me/photo_upload');
  }

  mailRevalidate() {
    return this.api.post<unknown>('/user_mail_revalidate');
  }

  getNotifications() {
    return this.api.get<unknown>('/me/notification_settings');
  }

  updateNotifications(body: object) {
    return this.api.post<unknown>('/me/notification_settings', undefined, body);
  }

  getSecuritySettings() {
    return this.api.get<unknown>('/me/security');
  }

  updateSecuritySettings(body: object) {
    return this.api.post<unknown>('/me/security', undefined, body);
  }

  verifyAuthenticator(body: object) {
    return this.api.post<unknown>('/mfa/authenticator/verify', undefined, body);
  }

  /** Registers this device for push messages. */
  sendToken(token: string) {
    return this.api.post<unknown>('/fcm_register', undefined, { token });
  }

  /** What product analytics may know of the member. */
  getUserTraits() {
    return this.api.get<{ traits: Record<string, unknown> }>('/v1/segment_user_traits');
  }

  logout() {
    return this.api.post<unknown>('/logout');
  }

  updateStatus(status: ProfileStatus) {
    return this.api.post<Partial<User>>('/me/profile_status', undefined, status);
  }
}

export const USER_SERVICES = [UserLoginApiService, UserApiService];
