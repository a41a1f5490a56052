import type { TimedAlias } from '../../../contract/records/stage.ts';
import type { Kind } from './kind.ts';
import { timedKinds } from './timed.ts';

export type { Question } from './kind.ts';

export type Alias = TimedAlias;

/** All kinds of questions. Another one is a row here, and a view in the app. */
export const kinds: Record<Alias, Kind> = timedKinds;
