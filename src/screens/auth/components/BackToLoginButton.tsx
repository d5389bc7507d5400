import { Button, type ButtonProps } from '@/ui/shared/buttons/Button';
import { deepMemo } from '@/ui/shared/deepMemo';
import { BackToLogin } from './labels';

export const BackToLoginButton = deepMemo((props: ButtonProps) => (
  <Button icon="back" {...props}>
    <BackToLogin />
  </Button>
));
