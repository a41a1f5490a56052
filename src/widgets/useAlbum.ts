import { ref } from 'vue';
import { selectImageData } from '@/core/upload.ts';
import { permissions } from '@/platform/bridges/permissions.ts';
import { platform } from '@/platform/device.ts';

/**
 * Uploads pictures from the album to a folder of the organiser's server. An Android phone may refuse access to
 * the album, and then the page asks the user whether to allow it. iOS needs no permission.
 */
export function useAlbum(folder: string, use: (address: string) => unknown) {
  const isAlbumClosed = ref(false);

  async function pick() {
    const address = await selectImageData(folder);
    if (address) use(address);
  }
  async function change() {
    if (platform.isIOS || (await permissions.state('album')) === 'granted') await pick();
    else isAlbumClosed.value = true;
  }
  async function openAlbum() {
    isAlbumClosed.value = false;
    if ((await permissions.ask('album')) === 'granted') await pick();
    else await permissions.openSettings();
  }
  return { isAlbumClosed, change, openAlbum };
}
