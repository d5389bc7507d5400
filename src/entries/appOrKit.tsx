import { App as Kit } from '@/ui/kitPage';
// By its place: its name leads here.
import { App as Application } from '../app/App';

const { tallowmereSettings } = globalThis as { tallowmereSettings?: { PAGE?: string } };

/** What journeys on phones run: one build serves those through the app and those through its parts. */
export const App = () => (tallowmereSettings?.PAGE === 'kit' ? <Kit /> : <Application />);
