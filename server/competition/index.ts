/*
 * Collects the request areas of the competition in one list, for callers to register together.
 */
import { aiGameArea } from './aiGames.ts';
import { eventArea } from './eventArea.ts';
import { matchArea } from './matchArea.ts';
import { revivalArea } from './revivalArea.ts';
import { seriesArea } from './seriesArea.ts';

export const competitionAreas = [matchArea, eventArea, seriesArea, revivalArea, aiGameArea];
