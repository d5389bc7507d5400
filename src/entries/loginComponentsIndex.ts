export { AUTH_INPUT_DEFAULT_CHARACTER_COUNT, AuthCodeInput } from '@/screens/auth/components/AuthCodeInput';
export { BackToLoginButton } from '@/screens/auth/components/BackToLoginButton';
export { ForgotPasswordForm } from '@/screens/auth/components/ForgotPasswordForm';
export { GetSigninLinkForm } from '@/screens/auth/components/GetSigninLinkForm';
export { Header } from '@/screens/auth/components/Header';
export { LoginForm } from '@/screens/auth/components/LoginForm';
export * from '@/screens/auth/components/labels';
export { SSOLoginForm } from '@/screens/auth/components/SSOLoginForm';
export { TfaLoginForm } from '@/screens/auth/components/TfaLoginForm';
