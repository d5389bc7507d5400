import { useCallback, useEffect, useRef } from 'react';

interface Page {
  route: { params?: { mail?: string } };
  navigation: {
    navigate: (name: 'Login', params: { mail: string }, options: { pop: boolean; merge: boolean }) => void;
  };
}

/** Whatever address the member types on one sign-in page shows on the one that they go back to. */
export const useCarriedMail = ({ route, navigation }: Page) => {
  const firstMail = route.params?.mail ?? '';
  const mail = useRef(firstMail);
  useEffect(() => {
    mail.current = firstMail;
  }, [firstMail]);
  const onEmailChange = useCallback((text: string) => {
    mail.current = text;
  }, []);
  const backToLogin = useCallback(
    // Merged: the page may still hold the values of a sign-in link.
    () => navigation.navigate('Login', { mail: mail.current }, { pop: true, merge: true }),
    [navigation],
  );
  return { firstMail, mail, onEmailChange, backToLogin };
};
