import type { PickedFile } from './PickedFile';

/** Adds a picked file to a form. The browser reads it from the disk while it sends it. */
export const appendFile = (
  form: FormData,
  name: string,
  { uri, fileName, type, file }: PickedFile,
): Promise<void> | void => {
  const append = (content: Blob) =>
    form.append(name, content.type === type ? content : content.slice(0, content.size, type), fileName);
  if (file) append(file);
  else
    return fetch(uri)
      .then((answer) => answer.blob())
      .then(append);
};
