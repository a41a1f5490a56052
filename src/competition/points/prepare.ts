import type { QuestionItem } from '@contract/records/points.ts';
import { download, savedFiles } from '@/platform/files.ts';
import { isOnline } from '@/platform/network.ts';

const attempts = 3;

/** Waits, and rejects when the signal is aborted. */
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

interface Options {
  /** The folder for the files on the device. */
  folder: string;
  signal: AbortSignal;
  tell: (progress: string) => void;
}

/** An attempt without a network does not count, because the device may be changing from one network to another. */
async function fetchFile(name: string, url: string, progress: string, { folder, signal, tell }: Options) {
  const path = `${folder}/${name}`;
  for (let failures = 0; ;) {
    tell(isOnline() ? progress : '网络已断开，恢复后继续下载');
    try {
      const file = await download(url, signal);
      await savedFiles.save(path, file);
      signal.throwIfAborted();
      return path;
    } catch (problem) {
      if (signal.aborted || (isOnline() && ++failures === attempts)) throw problem;
      await pause(1000, signal);
    }
  }
}

const picturesOf = (questions: QuestionItem[]) =>
  questions.flatMap(({ alias, childen = [] }) => (alias === 'chllk1' ? childen : []));

/** Downloads the clips of all words and all pictures, and stores their paths in the questions. */
export async function fetchFiles(questions: QuestionItem[], options: Options) {
  const pictures = picturesOf(questions);
  for (const question of questions) question.word_url_item ??= missing;
  for (const picture of pictures) picture.itemPath ??= missing;
  options.tell('准备下载资源...');
  for (const [place, question] of questions.entries()) {
    const progress = `正在下载音频文件 ${place + 1}/${questions.length}`;
    question.word_url_item ||= await fetchFile(`word${place}`, question.wordUrl, progress, options);
  }
  for (const [place, picture] of pictures.entries()) {
    const progress = `正在下载图片文件 ${place + 1}/${pictures.length}`;
    picture.itemPath ||= await fetchFile(`picture${place}`, picture.item, progress, options);
  }
}

/** The path of a file that is still to be downloaded. */
const missing = '';
export const lacksFiles = (questions: QuestionItem[]) =>
  questions.some(({ word_url_item }) => word_url_item === missing) ||
  picturesOf(questions).some(({ itemPath }) => itemPath === missing);
