import { PlainPage } from '../PlainPage';

export const PlannerTabPage = () => <PlainPage title="spaceHome.tabs.publish" isTab />;
