import { useEffect, useState } from 'react';
import { Appearance } from 'react-native';

const isDark = () => Appearance.getColorScheme() === 'dark';

export const useDarkMode = () => {
  const [dark, setDark] = useState(isDark);
  useEffect(() => {
    const listener = Appearance.addChangeListener(() => setDark(isDark()));
    setDark(isDark());
    return () => listener.remove();
  }, []);
  return dark;
};
