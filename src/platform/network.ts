import { onScopeDispose } from 'vue';

/** "none" without a network, otherwise the browser's name for the connection, such as "wifi" or "4g". */
export type NetworkType = string;

interface Connection {
  type?: string;
  effectiveType?: string;
}

export function networkType(): NetworkType {
  if (!navigator.onLine) return 'none';
  const { connection } = navigator as Navigator & { connection?: Connection };
  return connection?.type ?? connection?.effectiveType ?? 'unknown';
}

export const isOnline = () => networkType() !== 'none';

/** Reports every change of the network until the returned function is called. */
export function watchNetwork(handler: (type: NetworkType) => void) {
  const report = () => handler(networkType());
  addEventListener('online', report);
  addEventListener('offline', report);
  return () => {
    removeEventListener('online', report);
    removeEventListener('offline', report);
  };
}

/** Reports network changes until the component is unmounted. */
export const useNetworkChange = (handler: (type: NetworkType) => void) =>
  onScopeDispose(watchNetwork(handler));
