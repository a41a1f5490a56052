import type { StageType } from '../../contract/records/training.ts';
import {
  levels as schoolLevels,
  words,
  type Level as SchoolLevel,
  type Topic,
  type Word,
} from '../words/index.ts';
import { capital, topicNames } from '../words/names.ts';

// The whole word bank as a course. The ids consist of school level, topic and number. Pupils' progress is stored by
// these ids, so they must stay the same when the bank grows.

export interface Group {
  id: string;
  name: string;
  enName: string;
  words: Word[];
}

export interface Level {
  id: string;
  name: string;
  enName: string;
  groups: Group[];
}

export interface Stage {
  id: string;
  type: StageType;
  name: string;
  enName: string;
  levels: Level[];
}

const chinese = ['一', '二', '三', '四', '五', '六', '七', '八'];

const schools: { type: StageType; name: string; enName: string; from: SchoolLevel[] }[] = [
  { type: 'small', name: '小学', enName: 'Primary School', from: [1, 2, 3, 4] },
  { type: 'middle', name: '初中', enName: 'Junior School', from: [5, 6] },
  { type: 'high', name: '高中', enName: 'High School', from: [7, 8] },
];

const wordsInLevel = 15;
const wordsInGroup = 5;
/** The smallest size of a level: two groups of four. The very first level has this size. */
const fewestWords = 8;
const levelsInStage = 20;

/** Splits a list into parts of about equal length. */
export const split = <Item>(items: readonly Item[], parts: number) =>
  Array.from({ length: parts }, (_, part) =>
    items.slice(Math.round((part * items.length) / parts), Math.round(((part + 1) * items.length) / parts)),
  );

/** Groups words by topic. A topic with few words is joined with the topics after it. */
export function themesOf(all: readonly Word[]) {
  const themes: { topics: Topic[]; words: Word[] }[] = [];
  for (const topic of Object.keys(topicNames) as Topic[]) {
    const found = all.filter((word) => word.topic === topic);
    if (found.length === 0) continue;
    const last = themes.at(-1);
    if (last && last.words.length < fewestWords) {
      last.topics.push(topic);
      last.words.push(...found);
    } else themes.push({ topics: [topic], words: found });
  }
  const rest = themes.length > 1 && themes.at(-1)!.words.length < fewestWords ? themes.pop()! : undefined;
  themes.at(-1)?.words.push(...(rest?.words ?? []));
  return themes;
}

/** Splits words into levels. A remainder that is too short for a level of its own is added to the last one. */
function cutIntoLevels(all: Word[], isFirst: boolean) {
  const parts: Word[][] = [];
  for (let at = 0; at < all.length;) {
    const length = isFirst && at === 0 ? fewestWords : wordsInLevel;
    const end = all.length - at - length < fewestWords ? all.length : at + length;
    parts.push(all.slice(at, end));
    at = end;
  }
  return parts;
}

function levelsOf(school: SchoolLevel): Level[] {
  const ofLevel = words.filter(({ level }) => level === school);
  return themesOf(ofLevel).flatMap(({ topics, words: all }, theme) =>
    cutIntoLevels(all, school === schoolLevels[0] && theme === 0).map((part, index) => {
      const id = `${school}-${topics[0]}-${index + 1}`;
      return {
        id,
        name: topics.map((topic) => topicNames[topic]).join('、'),
        enName: topics.map(capital).join(', '),
        groups: split(part, Math.round(part.length / wordsInGroup)).map((group, number) => ({
          id: `${id}-${number + 1}`,
          name: `第${chinese[number]}组`,
          enName: `Group ${number + 1}`,
          words: group,
        })),
      };
    }),
  );
}

function stagesOf(school: SchoolLevel, { type, name, enName }: (typeof schools)[number]): Stage[] {
  const all = levelsOf(school);
  const parts = split(all, Math.ceil(all.length / levelsInStage));
  return parts.map((part, index) => ({
    id: `${school}-${index + 1}`,
    type,
    name: `${name}${chinese[school - 1]}级${parts.length > 1 ? ` 第${chinese[index]}册` : ''}`,
    enName: `${enName} ${school}${parts.length > 1 ? `, Book ${index + 1}` : ''}`,
    levels: part.map((level, number) => ({
      ...level,
      name: `第${number + 1}关 ${level.name}`,
      enName: `Level ${number + 1}: ${level.enName}`,
    })),
  }));
}

/** The stages of each product by its flag. */
export const products = new Map(
  schools.map((school) => [school.type as string, school.from.flatMap((level) => stagesOf(level, school))]),
);

export const stages = new Map([...products.values()].flat().map((stage) => [stage.id, stage]));

/** A level with its stage and its index within the stage. */
export interface LevelPlace {
  stage: Stage;
  index: number;
  level: Level;
}

export const levels = new Map<string, LevelPlace>(
  [...stages.values()].flatMap((stage) =>
    stage.levels.map((level, index) => [level.id, { stage, index, level }] as const),
  ),
);

export const groups = new Map(
  [...levels.values()].flatMap((place) =>
    place.level.groups.map((group) => [group.id, { ...place, group }] as const),
  ),
);

export const wordsOf = (level: Level) => level.groups.flatMap((group) => group.words);
