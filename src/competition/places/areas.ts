import type { AreaIndex } from '@contract/records/places.ts';

/** The areas whose names contain the text, grouped by their initial letters, in the order of the list. */
export function searchAreas(index: AreaIndex, text: string): AreaIndex {
  const wanted = text.toLowerCase();
  const found: AreaIndex = {};
  for (const area of Object.values(index).flat())
    if (area.name.toLowerCase().includes(wanted)) (found[area.initialLetter] ??= []).push(area);
  return found;
}
