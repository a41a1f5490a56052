import type { PointsAlias } from '../../../contract/records/points.ts';
import type { TimedAlias } from '../../../contract/records/stage.ts';
import type { QuestionKind } from './kind.ts';
import { pointsKinds } from './points.ts';
import { timedKinds } from './timed.ts';

export type { Question } from './kind.ts';

export type Alias = TimedAlias | PointsAlias;

/** All kinds of questions. A new kind needs a row here and a view in the app. */
export const kinds: Record<Alias, QuestionKind> = {
  ...timedKinds,
  ...pointsKinds,
  ...({} satisfies Record<TimedAlias & PointsAlias, never>), // a name in both tables would overwrite a row
};

export const isKnown = ({ alias }: { alias: string }) => Object.hasOwn(kinds, alias);

export const isTimed = (alias: Alias): alias is TimedAlias => alias in timedKinds;
