/** One answer in a timed game that is played alone, as the device has judged it. */
export interface StageAnswer {
  current_index: number;
  /** The seconds that were left on the countdown. */
  current_time: number;
  /** "未作答" when there is none. */
  submit_answer: string;
  wordUrl?: string;
  ok_status: 0 | 1 | boolean;
  /** The device's clock in milliseconds. */
  submit_time: number;
}
