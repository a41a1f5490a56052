import { createApp } from 'vue';
import 'vant/es/dialog/style';
import 'vant/es/image-preview/style';
import 'vant/es/loading/style';
import './theme.css';
import App from './App.vue';
import { routes } from './pages.ts';
import { startApp } from '@/core/app.ts';
import { pinia } from '@/core/store.ts';
import { registerPages, startHistory } from '@/platform/pages/index.ts';

registerPages(routes);
startApp();
createApp(App).use(pinia).mount('#app');
void startHistory();
// Two hundred slices of a large font: the first text does not wait for their list.
void import('@fontsource/zcool-kuaile/400.css');
