import { refusedCode } from '../../contract/index.ts';
import { Refusal } from '../http/handlers.ts';

/** The pages of competitions show themselves why they are refused something. */
export const refusal = (message: string) => new Refusal(message, refusedCode);
