import { Refusal } from '../http/handlers.ts';

/** The pages of competitions show themselves why they are refused something; with this code nothing else does. */
const shownByPage = 402;

export const refusal = (message: string) => new Refusal(message, shownByPage);
