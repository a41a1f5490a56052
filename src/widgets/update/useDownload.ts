/*
 * Runs one package installation at a time and exposes its state as refs for a view. `start` checks
 * the address, hands `onProgress` to the installer and turns the outcome into a message.
 */
import { ref } from 'vue';
import { packageInstaller, type InstallOutcome } from '@/platform/bridges/packageInstaller.ts';
import { toast } from '@/platform/overlays/toast.ts';

const troubles: Partial<Record<InstallOutcome, string>> = {
  unreachable: '下载失败，请检查网络',
  refused: '安装失败，请重试',
};
const megabytes = (bytes: number) => (bytes / 1024 / 1024).toFixed(1);

/** Downloads and installs a package, and shows the progress. */
export function useDownload() {
  const running = ref(false);
  const percent = ref(0);
  const status = ref('');

  function onProgress(written: number, total?: number) {
    // Without a total the percentage stays 0 and just the loaded size is shown. Rounding down
    // keeps 99.9% at 99, so the text for a finished download waits for the last byte.
    percent.value = total ? Math.min(100, Math.floor((written / total) * 100)) : 0;
    const size = total ? `${megabytes(written)}MB / ${megabytes(total)}MB` : `${megabytes(written)}MB`;
    status.value = percent.value === 100 ? '下载完成，正在准备安装...' : `正在下载 ${size}`;
  }

  async function start(address: string) {
    if (running.value) return;
    if (!address.startsWith('https://')) return toast('未获取到下载地址，请稍后重试');
    running.value = true;
    percent.value = 0;
    status.value = '正在连接服务器...';
    // A rejection becomes an outcome, so `running` is reset and a later start is not blocked.
    const outcome = await packageInstaller.install(address, onProgress).catch(() => 'unreachable' as const);
    running.value = false;
    toast(troubles[outcome] ?? '');
  }

  return { running, percent, status, start };
}
