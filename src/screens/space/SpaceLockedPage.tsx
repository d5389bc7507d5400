import { SpaceHomePage } from './SpaceHomePage';

export const SpaceLockedPage = SpaceHomePage;
