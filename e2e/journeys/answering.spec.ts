import { Answering, OUTCOMES } from '../answering/Answering';
import { drawSteps, KINDS_OF_STEPS, tellSteps } from '../answering/steps';
import { test } from '../journey';
import { testRandomWalks } from '../randomWalks';

// A message about an earlier failure can lie in the walker's way: until they close it, only long runs judge by themselves.
test.skip(!process.env.RUNS, 'Walked with RUNS only');

testRandomWalks('whatever happens, a text is sent once to the right customer, or still there', {
  createWalker: (...given) => new Answering(...given),
  drawSteps,
  tellSteps,
  expected: [...KINDS_OF_STEPS, ...OUTCOMES],
});
