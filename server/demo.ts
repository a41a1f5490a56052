import { openDemoAccounts } from './accounts/demo.ts';
import { layDemoHistory } from './history/demo.ts';
import { layDemoLessons } from './learning/demo.ts';
import { layDemoPlans } from './plans/demo.ts';
import { layDemoOrders } from './shop/demo.ts';
import { trainDemoPupil } from './training/demo.ts';

/**
 * Allows logins to the demo accounts if the settings say so, and gives them a history if they have none. True
 * if they can be used. The server itself does not need this data.
 */
export async function openDemo() {
  if (!(await openDemoAccounts())) return false;
  layDemoPlans();
  layDemoHistory();
  layDemoOrders();
  layDemoLessons();
  // Runs in the background, because scoring the demo pupil's recordings takes a while.
  trainDemoPupil().catch((problem) => console.error('The demo pupil stopped training:', problem));
  return true;
}
