export interface KeyboardInputEvent {
  /** The text that was typed since the keyboard was placed or emptied. */
  keyboardValue: string;
  /** The key: a letter from a to z, or "del". */
  target: string;
}

const longest = 50;

/** The answer after one more key. Keys that are not letters, such as digits, change nothing. */
export function typeKey(answer: string, key: string) {
  if (key === 'del') return answer.slice(0, -1);
  return /^[a-z]$/.test(key) && answer.length < longest ? answer + key : answer;
}
