import type { Area } from '../http/handlers.ts';
import { areaIndex, areaNamed, areaTree, popularCities } from './areas.ts';
import { organisationsIn, schoolsIn } from './schools.ts';

/** Where pupils live and learn, and what is near them. */
export const placeArea: Area = {
  users: {
    initialLetterAreaList: () => areaIndex,
    hotAreaList: () => popularCities,
    getCityData: () => areaTree,
    getSchoolList: ({ areaCode }) => schoolsIn(areaCode),
    getOrganizationList: ({ channel_area_code }) => ({ items: organisationsIn(channel_area_code) }),
    /** No address of a network tells a place here, so the pupil's own city is taken. */
    getIpAdd: (_, { info }) => areaNamed(info.city) ?? areaNamed(info.province) ?? popularCities[0]!,
  },
};
