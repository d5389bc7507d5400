import { Answering, OUTCOMES } from '../answering/Answering';
import { drawSteps, KINDS_OF_STEPS, tellSteps } from '../answering/steps';
import { testRandomWalks } from '../randomWalks';

testRandomWalks('whatever happens, a text is sent once to the right customer, or still there', {
  createWalker: (...given) => new Answering(...given),
  drawSteps,
  tellSteps,
  expected: [...KINDS_OF_STEPS, ...OUTCOMES],
});
