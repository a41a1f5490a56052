import type { Area } from '../http/handlers.ts';
import { areaIndex, areaNamed, areaTree, popularCities } from './areas.ts';
import { organisationsIn, schoolsIn } from './schools.ts';

/** Areas, schools and organisations. */
export const placeArea: Area = {
  users: {
    initialLetterAreaList: () => areaIndex,
    hotAreaList: () => popularCities,
    getCityData: () => areaTree,
    getSchoolList: ({ areaCode }) => schoolsIn(areaCode),
    getOrganizationList: ({ channel_area_code }) => ({ items: organisationsIn(channel_area_code) }),
    /** The server cannot locate IP addresses, so this returns the city from the pupil's profile. */
    getIpAdd: (_, { info }) => areaNamed(info.city) ?? areaNamed(info.province) ?? popularCities[0]!,
  },
};
