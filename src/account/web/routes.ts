/*
 * Declares the account pages that share WebPage, each with its own title bar and with the props
 * that tell the component what to show.
 */
import type { Route } from '@/platform/pages/index.ts';

type Bar = NonNullable<Route['bar']>;

/**
 * The given props are spread after `route`, so evaluationResult replaces the route there while its
 * path still uses the name.
 */
const webPage = (name: string, title: string, props: object = {}, look: Bar['look'] = 'yellow'): Route => ({
  path: `pages/tabbar/userCenter/${name}`,
  view: () => import('./WebPage.vue'),
  props: { route: name, ...props },
  bar: { title, look },
  noScroll: true,
});

export const webRoutes: Route[] = [
  webPage('privacyPolicy', '隐私政策', {
    trouble: { heading: '用户隐私政策', text: '抱歉，隐私政策页面暂时无法加载。' },
  }),
  webPage('userAgreement', '用户协议', {
    trouble: { heading: '用户注册协议', text: '抱歉，协议页面暂时无法加载。' },
  }),
  webPage('licenseInformation', '证照信息'),
  webPage('feedback', '举报反馈'),
  webPage('evaluationResult', '', { route: 'results?f=app&t=', personal: true }, 'black'),
];
