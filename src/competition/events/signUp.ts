/** The steps of a sign-up: the player, the place, how to pay, and a code in place of the fee. */
export type Step = 1 | 2 | 3 | 4;

/** Why the dialog was opened: to check the player's own details (only the first step), or to sign up. */
export type Purpose = 'details' | 'signUp';

/** The pupil to sign up. `school` is undefined for players who have checked in for a series. */
export interface Entrant {
  name: string;
  grade: string;
  school?: string;
}

export const steps: Record<Step, { title: string; confirm: string; cancel?: string }> = {
  1: { title: '确认选手信息', confirm: '确认无误', cancel: '修改个人信息' },
  2: { title: '确认考场信息', confirm: '确认无误' },
  3: { title: '报名比赛', confirm: '缴费解锁', cancel: '解锁码解锁' },
  4: { title: '输入报名码', confirm: '确认', cancel: '返回' },
};

/** Where a button leads: to another step, out of the dialog, or to an action of the page. */
export type Way = Step | 'close' | 'profile' | 'pay' | 'unlock';

export function confirmed(step: Step, purpose: Purpose): Way {
  if (step === 1) return purpose === 'details' ? 'close' : 2;
  return ({ 2: 3, 3: 'pay', 4: 'unlock' } as const)[step];
}

export const cancelled: Record<Step, Way> = { 1: 'profile', 2: 'close', 3: 4, 4: 3 };
