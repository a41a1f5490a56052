import type { BannerItem } from '../../contract/records/home.ts';
import { address } from '../settings.ts';

const picture = (name: string) => `/cdn/tavr/app/banner/${name}.svg`;
const webPages = `${address}/h5/#/`;

/** The pictures at the top of the home page: each leads to another kind of address, one only greets. */
export const banners: BannerItem[] = [
  { img: picture('arena'), url: '/pages/games/index', status: 1 },
  { img: picture('tour'), url: '/pages/esports/integrala_index?type=zdj', status: 1 },
  { img: picture('stage'), url: `${webPages}show`, status: 1, h5_show_type: '横屏' },
  { img: picture('library'), url: '', status: 1 },
  { img: picture('holiday'), url: `${webPages}holiday`, status: 0 },
];
