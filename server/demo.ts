import { openDemoAccounts } from './accounts/demo.ts';
import { layDemoHistory } from './history/demo.ts';
import { layDemoLessons } from './learning/demo.ts';
import { layDemoPlans } from './plans/demo.ts';
import { layDemoOrders } from './shop/demo.ts';
import { trainDemoPupil } from './training/demo.ts';

/**
 * Lets the demo accounts be used if the settings allow it, and gives them a past where they have none. Tells whether
 * they can be used. The server itself needs none of this data.
 */
export async function openDemo() {
  if (!(await openDemoAccounts())) return false;
  layDemoPlans();
  layDemoHistory();
  layDemoOrders();
  layDemoLessons();
  // The readings of the demo pupil follow as fast as they are scored.
  trainDemoPupil().catch((problem) => console.error('The demo pupil stopped training:', problem));
  return true;
}
