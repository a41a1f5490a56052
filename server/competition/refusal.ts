import { refusedCode } from '../../contract/index.ts';
import { Refusal } from '../http/handlers.ts';

/** An error whose message the pages of competitions show themselves. */
export const refusal = (message: string) => new Refusal(message, refusedCode);
