/** "2027-01-16 09:30:00" without its seconds. */
export const minuteOf = (time = '') => time.replace(/(:\d\d):\d\d$/, '$1');
