import { aiGameArea } from './aiGames.ts';
import { eventArea } from './eventArea.ts';
import { matchArea } from './matchArea.ts';
import { revivalArea } from './revivalArea.ts';

export const competitionAreas = [eventArea, matchArea, revivalArea, aiGameArea];
