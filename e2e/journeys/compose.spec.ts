import { ACCOUNT } from '../../service/world/demo';
import { expect, onPhones } from '../phoneJourney';

onPhones(
  'a post waits for the member who was called away, and then goes out once',
  async (phone, service) => {
    await phone.openAs(ACCOUNT.mail);
    await phone.openTab(1);
    await phone.tap('Create post');
    await phone.type("What's on your mind?", '新茶 is here');
    await phone.tap('Choose profiles');
    await phone.tap('Hoshino Tea Co.');
    await phone.pass(1_000);
    // The system ends the app behind them.
    await phone.restart();
    await phone.openTab(1);
    await phone.tap('Create post');
    await phone.expectField("What's on your mind?", '新茶 is here');
    await phone.pass(4_000);
    await phone.tap('Next');
    await phone.tap('Send now');
    await phone.expectHome();
    const posts = service.world.posts.where(({ content }) => content.text === '新茶 is here');
    expect(posts.map(({ channelId }) => channelId)).toEqual(['ch_linkedin']);
  },
);
