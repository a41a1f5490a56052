import { KeptMap } from '../store/index.ts';

/** For which grade group a pupil answers on the device that he has bound, by scanning the referee's code there. */
const devices = new KeptMap<number, { group: number; device: string }>('answering devices');

export function bindDevice(login: number, group: number, device: string) {
  if (group && device) devices.set(login, { group, device: device.slice(0, 40) });
}

export const hasBound = (login: number, group: number) => devices.get(login)?.group === group;
