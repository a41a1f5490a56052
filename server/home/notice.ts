import type { AppUpdateInfo, ReleaseNotice } from '../../contract/records/home.ts';
import { form, type Panel } from '../desk/panel.ts';
import { keptRecord } from '../store/index.ts';

/** The announcement on the home page, and the newest versions of the app. */
export const notice = keptRecord<ReleaseNotice>('release notice', {
  stateCode: 0,
  title: '升级公告',
  content: '今晚 22:00 至 23:00 我们会升级系统，\n期间比赛和练习暂时休息。\n\n<b>记得早点睡觉，明天见！</b>',
  canClose: true,
});

export const newestApp = keptRecord<AppUpdateInfo>('newest app', {
  android_version: '6.0.0',
  ios_version: '6.0.0',
  android_need_update: 0,
  ios_need_update: 0,
  android_url: '',
});

export const homePanel: Panel = {
  name: 'home',
  title: 'Home page',
  controls: {
    notice: {
      label: 'Show the release notice',
      isOn: () => notice.stateCode === 1,
      turn: (on) => (notice.stateCode = on ? 1 : 0),
    },
    closable: {
      label: 'The notice can be closed',
      isOn: () => notice.canClose,
      turn: (on) => (notice.canClose = on),
    },
    text: form(
      'Save the notice',
      {
        title: { label: 'Title', value: () => notice.title },
        content: { label: 'Text or HTML', value: () => notice.content, long: true },
      },
      (input) => void Object.assign(notice, input),
    ),
    compulsory: {
      label: 'The newest app version is compulsory',
      isOn: () => newestApp.android_need_update === 1,
      turn: (on) => (newestApp.android_need_update = newestApp.ios_need_update = on ? 1 : 0),
    },
    version: form(
      'Save the versions',
      {
        android_version: { label: 'Newest version for Android', value: () => newestApp.android_version },
        ios_version: { label: 'Newest version for iOS', value: () => newestApp.ios_version },
        android_url: { label: 'Address of the Android package', value: () => newestApp.android_url },
      },
      (input) => void Object.assign(newestApp, input),
    ),
  },
};
