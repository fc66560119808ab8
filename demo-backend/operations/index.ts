import type { Operations } from '../operation.ts';
import { mainPageOperations } from './main-page.ts';
import { startOperations } from './start.ts';
import { stateOperations } from './state.ts';

export const operations: Operations = { ...startOperations, ...stateOperations, ...mainPageOperations };
