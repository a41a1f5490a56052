/** The background of a stage's row. The server sends its colours, separated by commas. */
export function gradientOf(colours = '') {
  const named = colours
    .split(',')
    .map((colour) => colour.trim())
    .filter(Boolean);
  const [first, second = first] = named.length > 0 ? named : ['#268e99', '#3eb561'];
  return `linear-gradient(135deg, ${first}, ${second})`;
}
