/** A time such as "2027-01-16 09:30:00" as people say it. */
export const minuteOf = (time = '') => time.replace(/(:\d\d):\d\d$/, '$1');
