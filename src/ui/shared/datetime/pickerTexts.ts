import { en, ja, registerTranslation } from 'react-native-paper-dates';

// The toolkit's pickers end the app in a language whose texts they don't know.
registerTranslation('en', {
  ...en,
  // A screen reader would hear the name of the picker's own button three times.
  previous: 'Previous month',
  next: 'Next month',
  // The days at both ends can be chosen themselves.
  mustBeHigherThan: (date) => `Must be ${date} or later`,
  mustBeLowerThan: (date) => `Must be ${date} or earlier`,
});
registerTranslation('ja', {
  ...ja,
  previous: '前の月',
  next: '次の月',
  notAccordingToDateFormat: (form) => `${form}の形式で入力してください`,
  mustBeHigherThan: (date) => `${date}以降の日付を入力してください`,
  mustBeLowerThan: (date) => `${date}以前の日付を入力してください`,
  mustBeBetween: (first, last) => `${first}～${last}の日付を入力してください`,
  dateIsDisabled: 'この日付は選択できません',
});
