import { ref } from 'vue';
import { isLoggedIn, stored } from '@/core/stored.ts';

/** Protects functions that need a user with a complete profile. `GatePrompt` shows what is missing. */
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
