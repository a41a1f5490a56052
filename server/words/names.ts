import type { Origin, Topic } from './word.ts';

/** The Chinese names of topics and origins, as pupils read them. */

export const topicNames: Record<Topic, string> = {
  animals: '动物',
  food: '美食',
  body: '身体',
  home: '我的家',
  people: '人物',
  nature: '大自然',
  weather: '天气',
  clothes: '衣物',
  school: '校园',
  play: '运动与游戏',
  travel: '旅行',
  city: '城市生活',
  jobs: '职业',
  time: '时间',
  numbers: '数字',
  art: '艺术',
  science: '科学',
  actions: '动作',
  describing: '形容词',
  feelings: '心情',
  grammar: '常用小词',
};

/** Capitalises the first letter, for the beginning of a sentence or a title. */
export const capital = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

export const originNames: Record<Origin, string> = {
  'Old English': '古英语',
  English: '英语',
  'Old Norse': '古诺尔斯语',
  French: '法语',
  Latin: '拉丁语',
  Greek: '希腊语',
  Italian: '意大利语',
  Spanish: '西班牙语',
  Dutch: '荷兰语',
  German: '德语',
  Arabic: '阿拉伯语',
  Hindi: '印地语',
  Malay: '马来语',
  Chinese: '汉语',
  Japanese: '日语',
};
