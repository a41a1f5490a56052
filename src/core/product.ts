/**
 * Defines the product flags and keys their titles by the flag values, so that a name such as
 * 'tavr_match_kelt_tour' finds its title directly. `as const` keeps the literal types, which gives
 * `PRODUCT_NAME` exact keys. A new flag needs its own title entry.
 */
const PRODUCT_FLAG = {
  TAVR_MATCH_KELT_TOUR: 'tavr_match_kelt_tour',
  TAVR_MATCH_KELT_MASTER: 'tavr_match_kelt_master',
  TAVR_MATCH_KELT_SLAM_BJ: 'tavr_match_kelt_slam_bj',
  TAVR_MATCH_KELT_SLAM_SH: 'tavr_match_kelt_slam_sh',
  TAVR_MATCH_KELT_SLAM_SZ: 'tavr_match_kelt_slam_sz',
  TAVR_MATCH_KELT_SLAM_CD: 'tavr_match_kelt_slam_cd',
} as const;

/** The competition products by the names that the servers use, with their titles. */
export const $product = {
  PRODUCT_FLAG,
  PRODUCT_NAME: {
    [PRODUCT_FLAG.TAVR_MATCH_KELT_TOUR]: 'AI电竞巡回赛',
    [PRODUCT_FLAG.TAVR_MATCH_KELT_MASTER]: 'AI电竞大师赛',
    [PRODUCT_FLAG.TAVR_MATCH_KELT_SLAM_BJ]: 'AI电竞大满贯北京选区',
    [PRODUCT_FLAG.TAVR_MATCH_KELT_SLAM_SH]: 'AI电竞大满贯上海选区',
    [PRODUCT_FLAG.TAVR_MATCH_KELT_SLAM_SZ]: 'AI电竞大满贯深圳选区',
    [PRODUCT_FLAG.TAVR_MATCH_KELT_SLAM_CD]: 'AI电竞大满贯成都选区',
  },
  PRODUCT_TYPE: { MATCH: 'match', COURSE: 'course' },
};
