import type { Flag } from './user.ts';

export interface BannerItem {
  img: string;
  /** A web address, an app page or the games hub. */
  url: string;
  status: Flag;
  /** "横屏" shows a web page in landscape. */
  h5_show_type?: string;
}

/** An entry of the server's dictionary lists: a word library or a product. */
export interface DictItem {
  id: string;
  dictLabel: string;
  dictName: string;
  dictSort: string;
  dictType: string;
  dictUrl: string;
  dictValue: string;
  status: string;
  remark?: string;
  isExpired?: Flag;
  flag?: string;
  name?: string;
  productName?: string;
}

export interface LearningTask {
  assignment_id: number;
  assignment_name: string;
  package_name: string;
  cover_image?: string;
  /** Per cent. */
  completion_rate: number;
  status: string;
  target_id: number;
  target_type: string;
  current_unit_id?: number;
  current_level_id?: number;
}

export interface ReleaseNotice {
  /** 1 shows the notice. */
  stateCode: number;
  title: string;
  /** Text with line breaks, or HTML. */
  content: string;
  canClose: boolean;
}

/** The part of a competition event that its card shows. */
export interface EventInfo {
  id: number;
  /** The code of the user's competition point. Without it, the app shows no entry to the event. */
  point_id?: string;
  name: string;
  cover: string;
  event_guige: string;
  start_time: string;
  address: string;
  mechanism_logo: string;
}

export interface AppUpdateInfo {
  android_version: string;
  ios_version: string;
  android_need_update: number;
  ios_need_update: number;
  android_url: string;
}
