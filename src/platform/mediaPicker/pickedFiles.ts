import { dropEarlierFiles, dropFile } from '../earlierFiles';

/** The picker hands over copies, which nobody else removes. */
const OF_PICKER = /^file:.*\/ImagePicker\//;

/** For a file that is up, or not wanted any more. What does not lie with the picker's copies stays. */
export const dropPickedFile = (uri: string) => {
  if (OF_PICKER.test(uri)) dropFile(uri);
};

/** An app that is ended while a film goes up leaves its copy behind, and an iPhone also the form that held it. */
export const dropEarlierPicks = dropEarlierFiles('ImagePicker', 'uploads');
