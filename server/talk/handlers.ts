import { dateOf } from '../dates.ts';
import { button } from '../desk/panel.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { KeptMap } from '../store/index.ts';
import { wordClip } from '../voice/index.ts';
import { clipOf } from './clips.ts';
import { aloud, answer, type Thread } from './partner.ts';

const mostADay = 50;

/** After this pause a conversation begins anew. */
const pause = 3_600_000;

/** Each pupil's last conversation, and the number of talks on its day. Old records have no `at`. */
const talks = new KeptMap<number, Thread & { day: string; count: number; at?: number }>('talks');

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
      const at = Date.now();
      const day = dateOf(at);
      const last = talks.get(info.id);
      const count = last?.day === day ? last.count : 0;
      const thread = last?.at && at - last.at < pause ? last : { about: '' };
      const { reply, ...next } = answer(content, count, thread);
      // A pupil who tells of harm or sorrow always gets an answer, and it does not count towards the limit.
      if (!next.trouble && count >= mostADay) throw new Refusal('今日训练次数已达上限', 5010);
      talks.set(info.id, { ...next, day, at, count: next.trouble ? count : count + 1 });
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
