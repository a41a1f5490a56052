import type { BannerItem } from '../../contract/records/home.ts';

const picture = (name: string) => `/cdn/tavr/app/banner/${name}.svg`;
const webPages = '/h5/#/';

/** The pictures at the top of the home page, with the pages that they open. */
export const banners: BannerItem[] = [
  { img: picture('arena'), url: '/pages/games/index', status: 1 },
  { img: picture('ranking'), url: '/pages/games/rankList', status: 1 },
  { img: picture('dress'), url: '/pages/tabbar/userCenter/dressUp/dressUp', status: 1 },
  { img: picture('tour'), url: '/pages/esports/integrala_index?type=zdj', status: 1 },
  { img: picture('stage'), url: `${webPages}show`, status: 1, h5_show_type: '横屏' },
  { img: picture('library'), url: '/pages/dome2/leaveList', status: 1 },
  { img: picture('roots'), url: '/pages/dome2/l8_dome', status: 1 },
  { img: picture('speaking'), url: '/pages/zinmaster/oralAssessment', status: 1 },
  { img: picture('talk'), url: '/pages/zintalk/index', status: 1 },
  { img: picture('holiday'), url: `${webPages}holiday`, status: 0 },
];
