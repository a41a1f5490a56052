export type RecorderStart =
  | 'recording'
  /** The user does not allow the microphone. */
  | 'refused'
  /** This browser cannot record here, because the page was loaded over http. */
  | 'missing'
  | 'failed';

/** The message for "missing". */
export const noMicrophone = '这个浏览器在这里不能录音';

/**
 * The microphone with 16,000 samples a second, as MP3 of 16 kbit/s (small enough to send while recording) or as
 * PCM.
 */
export interface Recorder {
  /** Loads the encoder while the user is still reading the page. On a slow connection, the start would wait for it. */
  prepare(): void;
  /** `onPiece` gets each piece as soon as it is ready, and may keep it. */
  start(onPiece: (sound: Uint8Array) => void, format?: Format): Promise<RecorderStart>;
  /** Resolves after the last piece has been passed on. */
  stop(): Promise<void>;
}

const sampleRate = 16_000;
const kilobits = 16;
/** In samples. */
const pieceLength = 2560;

/**
 * Runs in the audio thread, so that no sound is lost while the page is busy, and sends the samples to the page.
 */
const tap = `registerProcessor('tap', class extends AudioWorkletProcessor {
  process([[samples]]) {
    if (samples) this.port.postMessage(samples.slice());
    return true;
  }
});`;

const asIntegers = (samples: Float32Array) =>
  Int16Array.from(samples, (sample) => Math.max(-1, Math.min(1, sample)) * 32_767);

const loadMp3 = () => import('@breezystack/lamejs');

const encoders = {
  async mp3() {
    const { Mp3Encoder } = await loadMp3();
    const encoder = new Mp3Encoder(1, sampleRate, kilobits);
    return {
      add: (samples: Int16Array) => encoder.encodeBuffer(samples),
      end: () => encoder.flush(),
    };
  },
  /** 16 bits a sample, in pieces of 160 ms. */
  async pcm() {
    const waiting: number[] = [];
    const end = () => new Uint8Array(Int16Array.from(waiting.splice(0)).buffer);
    return {
      add(samples: Int16Array) {
        waiting.push(...samples);
        return waiting.length < pieceLength ? new Uint8Array() : end();
      },
      end,
    };
  },
};
type Format = keyof typeof encoders;

async function open(onPiece: (sound: Uint8Array) => void, format: Format) {
  const encoder = await encoders[format](); // loads first, because sound is lost until the recording starts
  const stream = await navigator.mediaDevices.getUserMedia({ audio: { channelCount: 1 } });
  const context = new AudioContext({ sampleRate });
  const close = async () => {
    stream.getTracks().forEach((track) => track.stop());
    await context.close();
  };
  try {
    await context.audioWorklet.addModule(`data:text/javascript,${encodeURIComponent(tap)}`);
    const node = new AudioWorkletNode(context, 'tap');
    // The encoder reuses its buffer.
    const pass = (sound: Uint8Array) => sound.length > 0 && onPiece(sound.slice());
    node.port.addEventListener('message', ({ data }) => pass(encoder.add(asIntegers(data))));
    node.port.start();
    // Browsers only run nodes that are connected to the output. This node outputs silence.
    context.createMediaStreamSource(stream).connect(node).connect(context.destination);
    return async () => {
      await close();
      node.port.close(); // Safari delivers the last samples late, and the recording must not go on after its end
      pass(encoder.end());
    };
  } catch (problem) {
    await close();
    throw problem;
  }
}

let running: Promise<() => Promise<void>> | undefined;

export const recorder: Recorder = {
  prepare() {
    if (navigator.mediaDevices) loadMp3().catch(() => undefined); // `start` tries again
  },
  async start(onPiece, format = 'mp3') {
    if (!navigator.mediaDevices) return 'missing';
    const own = recorder.stop().then(() => open(onPiece, format));
    running = own; // set before it is ready, so that `stop` works during the start
    try {
      await own;
      return 'recording';
    } catch (problem) {
      if (running === own) running = undefined;
      return (problem as DOMException).name === 'NotAllowedError' ? 'refused' : 'failed';
    }
  },
  async stop() {
    const last = running;
    running = undefined;
    await last?.then(
      (end) => end(),
      () => undefined,
    );
  },
};
