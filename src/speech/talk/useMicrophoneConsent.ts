import { ref } from 'vue';
import { stored } from '@/core/stored.ts';
import { permissions } from '@/platform/bridges/permissions.ts';

/**
 * On the first visit the app explains why it needs the microphone before the system asks. Later it shows the
 * explanation only after a refusal.
 */
export function useMicrophoneConsent() {
  const isAsking = ref(false);
  let isFirst = !stored.get('notFirstInTalk');

  async function check() {
    const known = await permissions.state('microphone');
    const state = known === 'prompt' ? await permissions.ask('microphone') : known;
    isAsking.value = state === 'denied';
  }

  if (isFirst) isAsking.value = true;
  else void check();

  return {
    isAsking,
    async confirm() {
      isAsking.value = false;
      if (!isFirst) return permissions.openSettings();
      isFirst = false;
      stored.set('notFirstInTalk', '1');
      return check();
    },
  };
}
