import { App as Kit } from '@/ui/kitPage';
// By its path: the build gives this very page to whoever asks for '@/app/App'.
import { App as Application } from '../app/App';

const { tallowmereSettings } = globalThis as { tallowmereSettings?: { PAGE?: string } };

/** What journeys on phones run: one build serves those through the app and those through its parts. */
export const App = () => (tallowmereSettings?.PAGE === 'kit' ? <Kit /> : <Application />);
