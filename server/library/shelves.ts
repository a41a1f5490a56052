import type { DictItem } from '../../contract/records/home.ts';
import type { LibraryItem } from '../../contract/records/library.ts';
import { capital, topicNames } from '../words/names.ts';
import { words } from '../words/index.ts';
import { pictureOf } from '../words/pictures.ts';
import { groups, originsOf } from './groups.ts';
import {
  categories,
  findLibrary,
  morvLibraries,
  officialLibraries,
  partsOf,
  primarySchool,
  type Library,
} from './libraries.ts';

const image = (name: string) => `/cdn/tavr/app/image/${name}.png`;

/** One of the organiser's dictionaries. A row has a value, a name and an English name, and optional further fields. */
const dictionary = (
  dictType: string,
  firstId: number,
  rows: [value: string, label: string, name: string, more?: Partial<DictItem>][],
) =>
  rows.map(([dictValue, dictLabel, dictName, more], index): DictItem => ({
    id: String(firstId + index),
    dictLabel,
    dictName,
    dictSort: String(index + 1),
    dictType,
    dictUrl: '',
    dictValue,
    status: '1',
    ...more,
  }));

const dictionaries: Record<string, DictItem[]> = {
  lexIconList: dictionary('lexIconList', 768, [
    ['orlent', 'Orlent官方备赛词库', 'Orlent Official', { dictUrl: image('orlent_logo') }],
    ['third', '第三方词库', 'Third-party Lexicon', { dictUrl: image('third_logo') }],
    ['Concept', '新思维词库', 'New Concept'],
    ['CET', 'CET', 'CET'],
    ['quav', 'Quav官方词库', 'Quav Official', { remark: 'free' }],
  ]),
  tavr_champion_thesaurus: dictionary('tavr_champion_thesaurus', 781, [
    ['individual_champion_thesaurus', '个人赛冠军词库', 'Individual Word Bank'],
    ['morv_champion_thesaurus', 'Morv冠军词库', 'Morv Word Bank'],
    ['baby_thesaurus', 'BABY词库', 'Picture Books'],
  ]),
  third: dictionary(
    'third',
    791,
    categories.map(({ key, name, enName }) => [key, name, enName]),
  ),
};

export const dictionaryOf = (dictType: string) => dictionaries[dictType] ?? originsOf(dictType);

const asItem = ({ id, name, enName, picture }: Library): LibraryItem => ({
  id,
  flag: id,
  name,
  productName: name,
  productEngName: enName,
  imgUrl: picture,
});

export const origins = categories.find(({ key }) => key === 'origin')!.libraries.map(asItem);
export const primaryGroups = partsOf(primarySchool).map(asItem);

/** Lists that do not follow from the categories. */
const shelves: Record<string, LibraryItem[]> = {
  individual_champion_thesaurus: [
    ...officialLibraries.map(asItem),
    { id: 'origins', flag: 'LANGUAGE_ORIGIN', productName: '词源词库', productEngName: 'Word Origins' },
  ],
  reserve_package: groups[3168].map(({ id, title, alias }) => ({
    id: String(id),
    productName: `${title}备赛套餐`,
    productEngName: `${alias} Package`,
  })),
};

/** The contents of a category (its libraries) or of a library (its parts by rating). */
export function productsOf(code: string, activityType = 1): LibraryItem[] {
  if (activityType === 2) return code === 'morv_champion_thesaurus' ? morvLibraries.map(asItem) : [];
  const whole = findLibrary(code);
  const libraries = categories.find(({ key }) => key === code)?.libraries ?? (whole ? partsOf(whole) : []);
  return shelves[code] ?? libraries.map(asItem);
}

/** The libraries for exams. The hub lists them beside the entries of the dictionary, so they have the same fields. */
export const examLibraries = categories
  .find(({ key }) => key === 'exam')!
  .libraries.filter(({ id }) => id !== 'CET')
  .map((one): LibraryItem => ({
    ...asItem(one),
    dictValue: one.id,
    dictLabel: one.name,
    dictName: one.enName,
    isDelete: 0,
    state: true,
  }));

/** Picture books: the topics that have enough words with pictures. */
export const pictureBooks = Object.entries(topicNames).flatMap(([topic, name]): LibraryItem[] => {
  const pictured = words.filter((word) => word.topic === topic && word.picture);
  if (pictured.length < 15) return [];
  return [
    {
      id: topic,
      name: `${name}绘本`,
      productEngName: `My Book of ${capital(topic)}`,
      imgUrl: pictureOf(pictured[0]!),
    },
  ];
});
