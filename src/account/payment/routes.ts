import type { Route } from '@/platform/pages/index.ts';

export const paymentRoutes: Route[] = [
  { path: 'pages/payment/payment-confirm', view: () => import('./CheckoutPage.vue') },
  { path: 'pages/tabbar/userCenter/orders/orders', view: () => import('../orders/OrdersPage.vue') },
  { path: 'pages/tabbar/userCenter/orders/orderDetail', view: () => import('../orders/OrderPage.vue') },
];
