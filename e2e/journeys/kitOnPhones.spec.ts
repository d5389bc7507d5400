import { expect, onPhones } from '../phoneJourney';

const SECTIONS = [
  ...['Colours and texts', 'Icons', 'Fields', 'Rows', 'Display', 'Sheets', 'Calendar', 'Long lists'],
  ...['Channels', 'Tags', 'People', 'Media', 'Notes', 'Activity', 'Writing a post', 'Options of a post'],
  ...['Post cards', 'Long post list', 'Post previews'],
  ...[
    'Facebook',
    'Instagram',
    'X',
    'LinkedIn',
    'YouTube',
    'Google',
    'Pinterest',
    'TikTok',
    'all networks',
  ].map((network) => `Options: ${network}`),
  // It shows a way back of its own, which leads nowhere: nothing can follow.
  'Buttons',
];

onPhones('every part that screens are made of can be drawn', async (phone) => {
  await phone.openKit(SECTIONS[0]);
  for (const section of SECTIONS.slice(1)) {
    await phone.tap(/previous screen/);
    await phone.tap(section);
    // The list names the section too.
    await phone.expectNotToSee('Kit');
    await phone.expectToSee(section);
  }
});

onPhones('a note that mentions a colleague can be tapped into and written on', async (phone) => {
  await phone.openKit('Notes');
  const note = /^Start typing @/;
  await phone.touchField(note);
  await phone.typeOn(note, 'Bye');
  await phone.expectToSee('Hi {u1}, ask {g1} about {u9}. Bye');
});

onPhones('texts in sheets that lie over each other are seen and keep every letter', async (phone) => {
  await phone.openKit('Sheets');
  await phone.tap('Open sheet 1');
  await phone.touchField('Text 1');
  await phone.expectAboveKeyboard('Text 1');
  await phone.typeOn('Text 1', 'hello');
  await phone.tap('Open sheet 2');
  await phone.type('Text 2', 'deeper');
  await phone.tap('Close sheet 2');
  await phone.expectField('Text 1', 'hello');
  await phone.tap('Close sheet 1');
  await phone.expectToSee('Sheet 1 closed: 1');
});

onPhones('a list of ten thousand draws what is near, and a search brings its top back', async (phone) => {
  await phone.openKit('Long lists');
  for (let swipe = 0; swipe < 5; swipe++) await phone.swipe(/^Member \d+$/, 0, -500);
  expect(phone.describe().match(/Member \d+/g)?.length).toBeLessThan(200);
  await phone.type('Search...', 'Member 777');
  await phone.tap('Member 777');
  await phone.expectToSee('Chosen: 1');
});

onPhones('a photo of the phone goes up and arrives', async (phone) => {
  const uri = 'file:///photos/tea.jpg';
  phone.picks = [{ uri, fileName: 'tea.jpg', mimeType: 'image/jpeg', type: 'image', width: 4, height: 3 }];
  await phone.openKit('Media');
  await phone.tap('Select media');
  await phone.tap('Image upload');
  await phone.expectPicture('Picture 101');
});

onPhones('the options of a network are answered by touch', async (phone) => {
  await phone.openKit('Options: Instagram');
  await phone.tap('Share it as a trial reel');
  await phone.tap(/^Publishing strategy/);
  await phone.tap('Manual');
  await phone.tap(/^Collaborators, Enter/);
  await phone.type('Enter collaborator', 'tea.friends');
  await phone.expectToSee(/"graduationStrategy":"MANUAL"/);
});
