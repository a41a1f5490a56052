import { KeptMap } from '../store/index.ts';

/**
 * The answering device of each pupil, and its grade group. The pupil binds the device by scanning the referee's code
 * with it.
 */
const devices = new KeptMap<number, { group: number; device: string }>('answering devices');

export function bindDevice(login: number, group: number, device: string) {
  if (group && device) devices.set(login, { group, device: device.slice(0, 40) });
}

export const hasBound = (login: number, group: number) => devices.get(login)?.group === group;
