import { dateOf } from '../dates.ts';
import { button } from '../desk/panel.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { KeptMap } from '../store/index.ts';
import { wordClip } from '../voice/index.ts';
import { clipOf } from './clips.ts';
import { aloud, answer, type Thread } from './partner.ts';

const mostADay = 50;
const longestText = 500;

/** Each pupil's number of talks and the state of the conversation, on the last day with a talk. */
const talks = new KeptMap<number, Thread & { day: string; count: number }>('talks');

export const talkArea: Area = {
  visitors: {
    async getWordVoice({ content }) {
      const name = `${String(content).trim()}.mp3`;
      if (!(await wordClip(name, 'visitor'))) throw new Refusal('没有找到这个单词的发音');
      return { url: `/cdn/qox/word/alvoice/${encodeURIComponent(name)}` };
    },
  },
  users: {
    contentToMp3({ content }, { info }) {
      const day = dateOf(Date.now());
      const last = talks.get(info.id);
      const { count, ...thread } = last?.day === day ? last : { count: 0, about: '' };
      const { reply, ...next } = answer(content.slice(0, longestText), count, thread);
      // A pupil who tells of harm or sorrow always gets an answer, and it does not count towards the limit.
      if (!next.care && count >= mostADay) throw new Refusal('今日训练次数已达上限', 5010);
      talks.set(info.id, { ...next, day, count: next.care ? count : count + 1 });
      return { content: reply, url: clipOf(aloud(reply)) };
    },
  },
  panel: {
    name: 'talk',
    title: '对话 ZinTalk',
    lines: () =>
      [...talks]
        .filter(([, { day }]) => day === dateOf(Date.now()))
        .map(([pupil, { count }]) => `${pupil}: ${count} / ${mostADay}`),
    controls: { reset: button('今天的次数清零', () => talks.clear()) },
  },
};
