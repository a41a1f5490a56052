/** A study plan over a word library, as far as the plan card shows it. */
export interface PlanInfo {
  /** Absent on the card that invites to create a first plan. */
  id?: number;
  name: string;
  wordThesaurus: { name: string };
  /** How many days the plan lasts, and on how many the user has signed in so far. */
  finishDays: number;
  clockDays: number;
  allWordCount: number;
  /** Words mastered so far. */
  clockWordCount: number;
}

/** Plans come in groups, and within a group by month. */
export interface PlanGroup {
  mouthList: { time: string; list: PlanInfo[] }[];
}
