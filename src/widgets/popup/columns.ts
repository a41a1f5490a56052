import type { PickerOption } from 'vant';
import type { AreaNode } from '@contract/records/places.ts';
import { timeInChina } from '@/core/util/index.ts';

/** A province as an option of the first wheel. Its cities and their districts are on the next ones. */
export const optionOf = ({ areaId, name, areas }: AreaNode): PickerOption => ({
  text: name,
  value: areaId,
  ...(areas && { children: areas.map(optionOf) }),
});

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** "2027-01" */
export const monthOf = (date: Date) => `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}`;

/** The years from `first` to now, each with its months. The second wheel has values like "2027-01". */
export function monthColumns(first: string, today = timeInChina()): PickerOption[] {
  const last = monthOf(today);
  const years = today.getFullYear() - Number(first.slice(0, 4)) + 1;
  return Array.from({ length: years }, (_, place) => {
    const year = String(today.getFullYear() - years + 1 + place);
    const months = Array.from({ length: 12 }, (__, index) => `${year}-${twoDigits(index + 1)}`);
    const children = months
      .filter((month) => month >= first && month <= last)
      .map((month) => ({ text: `${month.slice(5)}月`, value: month }));
    return { text: `${year}年`, value: year, children };
  });
}
