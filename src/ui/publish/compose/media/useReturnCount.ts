import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';

/** How often the member has come back to the screen. */
export const useReturnCount = () => {
  const navigation = useContext(NavigationContext);
  const [count, setCount] = useState(0);
  useEffect(() => navigation?.addListener('focus', () => setCount((earlier) => earlier + 1)), [navigation]);
  return count;
};
