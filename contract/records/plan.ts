/** A study plan over a word library, as far as the plan card shows it. */
export interface PlanInfo {
  /** Absent on the card that invites to create a first plan. */
  id?: number;
  name: string;
  allWordCount: number;
  clockWordCount: number;
  finishDays: number;
  clockDays: number;
  wordThesaurus: { name: string };
}

/** Plans come grouped by year, and within a year by month. */
export interface PlanGroup {
  year: string;
  mouthList: { mouth: string; list: PlanInfo[] }[];
}
