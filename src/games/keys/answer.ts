const longest = 50;

/** The answer after one key of the letter keyboard. Keys that are no letters, such as the digits, change nothing. */
export function typeKey(answer: string, key: string) {
  if (key === 'del') return answer.slice(0, -1);
  return /^[a-z]$/.test(key) && answer.length < longest ? answer + key : answer;
}
