import type { EventDetails } from '../../contract/records/event.ts';
import type { EventInfo } from '../../contract/records/home.ts';
import type { Flag } from '../../contract/records/user.ts';
import { addDays } from '../dates.ts';
import { allGrades, type Contest } from './contests.ts';
import { isOver } from './matches.ts';

/** The data of an event in a list. */
export const infoOf = ({
  id,
  grades,
  name,
  point,
  pointCode,
  day,
  hour,
}: Contest): EventInfo & { point_id: string } => ({
  id,
  point_id: pointCode,
  name,
  cover: '',
  event_guige: grades === allGrades ? '全学段' : '小学组',
  start_time: `${day} ${hour}:00`,
  address: `${point.city[1]}${point.area}${point.address}`,
  mechanism_logo: point.organisation.logo,
});

export function detailsOf(one: Contest, isSettled: boolean): EventDetails {
  const { kind, point, inviteNo, day } = one;
  const province = point.province[1];
  const city = point.city[1];
  const flag = (value: boolean): Flag => (value ? 1 : 0);
  return {
    ...infoOf(one),
    baoming_start_time: `${addDays(day, -42)} 09:00:00`,
    baoming_end_time: `${day} 08:00:00`,
    end_time: `${day} 21:00:00`,
    province,
    city: city === province ? '' : city,
    area: point.area,
    address: point.address,
    invite_no: inviteNo,
    product_flag: 'tavr_match_kelt_tour',
    jiaofei_status: flag(isSettled),
    is_resurrection_event: flag(kind === 'revival'),
    is_over: flag(isOver(one)),
  };
}
