/** Seconds as a text for pupils, such as "1小时2分5秒". */
export function duration(seconds = 0) {
  const hours = Math.floor(seconds / 3600);
  const minutes = Math.floor((seconds % 3600) / 60);
  if (!seconds) return '';
  return `${hours ? `${hours}小时` : ''}${hours || minutes ? `${minutes}分` : ''}${Math.floor(seconds % 60)}秒`;
}
