import type { QuestionItem } from '@contract/records/points.ts';
import { download, savedFiles } from '@/platform/files.ts';

const attempts = 3;

/** Waits, unless all is called off meanwhile. */
export const pause = (milliseconds: number, signal: AbortSignal) =>
  new Promise<void>((resolve, reject) => {
    const callOff = () => {
      clearTimeout(timer);
      reject(signal.reason);
    };
    const timer = setTimeout(() => {
      signal.removeEventListener('abort', callOff);
      resolve();
    }, milliseconds);
    signal.addEventListener('abort', callOff);
  });

async function fetchTo(path: string, url: string, signal: AbortSignal) {
  for (let attempt = 1; ; attempt++) {
    try {
      const file = await download(url, signal);
      await savedFiles.save(path, file);
      signal.throwIfAborted();
      return path;
    } catch (problem) {
      if (signal.aborted || attempt === attempts) throw problem;
      await pause(1000, signal);
    }
  }
}

interface Options {
  /** Where the files go. */
  folder: string;
  signal: AbortSignal;
  tell: (progress: string) => void;
}

/** Brings the clip of every word and every picture to the device, and notes in the questions where they are. */
export async function fetchFiles(questions: QuestionItem[], { folder, signal, tell }: Options) {
  tell('准备下载资源...');
  for (const [place, question] of questions.entries()) {
    tell(`正在下载音频文件 ${place + 1}/${questions.length}`);
    question.word_url_item = await fetchTo(`${folder}/word${place}`, question.wordUrl, signal);
  }
  const pictures = questions.flatMap(({ alias, childen = [] }) => (alias === 'chllk1' ? childen : []));
  for (const [place, picture] of pictures.entries()) {
    tell(`正在下载图片文件 ${place + 1}/${pictures.length}`);
    picture.itemPath = await fetchTo(`${folder}/picture${place}`, picture.item, signal);
  }
}
