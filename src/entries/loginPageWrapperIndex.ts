export { LoginPageWrapper } from '@/screens/auth/components/LoginPageWrapper';
