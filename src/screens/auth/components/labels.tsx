/*
 * Translated captions for the sign-in forms, none of which takes props, so memo lets a parent
 * render again, as at a typed letter, without rendering its caption again.
 */
import { memo } from 'react';
import { FormattedMessage } from '@/i18n/FormattedMessage';

export const ForgotPassword = memo(() => <FormattedMessage id="login.forgotPassword" />);
export const SendResetInstructions = memo(() => <FormattedMessage id="login.sendResetInstructions" />);
export const BackToLogin = memo(() => <FormattedMessage id="login.back" />);
export const GetSignInLink = memo(() => <FormattedMessage id="login.signInLink" />);
export const Login = memo(() => <FormattedMessage id="login.cta" />);
export const SSOLoginCta = memo(() => <FormattedMessage id="login.sso" />);
