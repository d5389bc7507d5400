import { SpaceHomePage } from './SpaceHomePage';

export const NoSpaceFoundPage = SpaceHomePage;
