import type { PickedFile } from './PickedFile';

/** Adds a picked file to a form. The browser reads it from the disk while it sends it. */
export const appendFile = async (form: FormData, name: string, { uri, fileName, type, file }: PickedFile) => {
  const content = file ?? (await (await fetch(uri)).blob());
  form.append(name, content.type === type ? content : content.slice(0, content.size, type), fileName);
};
