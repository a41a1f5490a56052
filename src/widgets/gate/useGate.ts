import { ref } from 'vue';
import { isLoggedIn, stored } from '@/core/stored.ts';

/** Keeps visitors, and pupils who have not told who they are, from what needs a user; `GatePrompt` tells them. */
export function useGate() {
  const missing = ref<'login' | 'profile'>();

  function checkInfo() {
    if (!isLoggedIn()) missing.value = 'login';
    else if (stored.get('infoCompleted') === '0') missing.value = 'profile';
    else missing.value = undefined;
    return !missing.value;
  }
  return { missing, checkInfo };
}
