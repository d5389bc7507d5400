/*
 * Checks that Image keeps the identity of its source object across renders while the content stays
 * equal, and replaces it once the address changes.
 */
import { render } from '@testing-library/react-native';
import { Image as ExpoImage } from 'expo-image';
import { Image } from './Image';

it('a picture that is drawn again stays the same source, which a browser does not fetch again', () => {
  // Builds a new source object on each call, so only the content can match between renders.
  const picture = (size: number, uri = 'https://pictures.example/a.png') => (
    <Image source={{ uri, headers: { Accept: 'image/png' } }} style={{ width: size }} />
  );
  const { rerender, UNSAFE_getByType } = render(picture(20));
  const getSource = () => UNSAFE_getByType(ExpoImage).props.source;
  const first = getSource();
  expect(first).toMatchObject({ uri: 'https://pictures.example/a.png', headers: { Accept: 'image/png' } });
  rerender(picture(40));
  // Compares by identity, since an equal copy would not do.
  expect(getSource()).toBe(first);
  rerender(picture(40, 'https://pictures.example/b.png'));
  expect(getSource().uri).toBe('https://pictures.example/b.png');
});
