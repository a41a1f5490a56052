import type { Area } from '../http/handlers.ts';
import { areaIndex, areaNamed, popularCities } from './areas.ts';

/** Provinces and cities, for whoever looks for something near him. */
export const placeArea: Area = {
  users: {
    initialLetterAreaList: () => areaIndex,
    hotAreaList: () => popularCities,
    /** No address of a network tells a place here, so the pupil's own city is taken. */
    getIpAdd: (_, { info }) => areaNamed(info.city) ?? areaNamed(info.province) ?? popularCities[0]!,
  },
};
