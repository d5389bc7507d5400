import type { PickedFile } from './PickedFile';

/** Adds a picked file to a form. Phones read it from its place while they send it. */
export const appendFile = (
  form: FormData,
  name: string,
  { uri, fileName, type }: PickedFile,
): Promise<void> | void => {
  const path = process.env.EXPO_OS === 'android' ? uri : uri.replace('file://', '');
  form.append(name, { uri: path, name: fileName, type } as unknown as Blob);
};
