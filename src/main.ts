import { createApp } from 'vue';
import './theme.css';
import App from './App.vue';
import { routes } from './pages.ts';
import { startApp } from '@/core/app.ts';
import { wasTold } from '@/core/http.ts';
import { pinia } from '@/core/store.ts';
import { unlockPlayers } from '@/platform/audio.ts';
import { registerPages, startHistory } from '@/platform/pages/index.ts';
import { dropSecondPresses } from '@/platform/secondPress.ts';

dropSecondPresses();
unlockPlayers();
registerPages(routes);
startApp();

const app = createApp(App).use(pinia);
app.config.errorHandler = (problem) => wasTold(problem) || console.error(problem);
addEventListener('unhandledrejection', (event) => wasTold(event.reason) && event.preventDefault());
app.mount('#app');

await startHistory();
// Loaded after the first page, because the list of the font's two hundred parts is long.
void import('@fontsource/zcool-kuaile/400.css');
