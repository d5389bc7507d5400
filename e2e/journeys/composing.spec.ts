/*
 * Hands the composing walker, its steps and the expected kinds and outcomes to the shared random
 * walk runner, and holds no checks of its own.
 */
import { Composing, OUTCOMES } from '../composing/Composing';
import { drawSteps, KINDS_OF_STEPS, tellSteps } from '../composing/steps';
import { testRandomWalks } from '../randomWalks';

testRandomWalks(
  'whatever happens, each channel publishes once what the member saw for it, or the text waits',
  {
    createWalker: (...given) => new Composing(...given),
    drawSteps,
    tellSteps,
    expected: [...KINDS_OF_STEPS, ...OUTCOMES],
  },
);
