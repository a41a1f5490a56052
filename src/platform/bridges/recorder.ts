export type RecorderStart =
  | 'recording'
  /** The user keeps the microphone to himself. */
  | 'refused'
  /** This browser records nothing here, however often one tries: the page came over http. */
  | 'missing'
  | 'failed';

/** What the pupil reads then. */
export const noMicrophone = '这个浏览器在这里不能录音';

/** The microphone as MP3, with 16000 samples a second and 16 kbit/s: small enough to be sent at once. */
export interface Recorder {
  /** Each piece is handed over as soon as it is ready. */
  start(onPiece: (mp3: Uint8Array) => void): Promise<RecorderStart>;
  /** Completes once the last piece has been handed over. */
  stop(): Promise<void>;
}

const sampleRate = 16_000;
const kilobits = 16;

/** Runs beside the page, where sound arrives without gaps, and passes it on. */
const tap = `registerProcessor('tap', class extends AudioWorkletProcessor {
  process([[samples]]) {
    if (samples) this.port.postMessage(samples.slice());
    return true;
  }
});`;

const asIntegers = (samples: Float32Array) =>
  Int16Array.from(samples, (sample) => Math.max(-1, Math.min(1, sample)) * 32_767);

async function open(onPiece: (mp3: Uint8Array) => void) {
  const stream = await navigator.mediaDevices.getUserMedia({ audio: { channelCount: 1 } });
  const context = new AudioContext({ sampleRate });
  const close = async () => {
    stream.getTracks().forEach((track) => track.stop());
    await context.close();
  };
  try {
    const [{ Mp3Encoder }] = await Promise.all([
      import('@breezystack/lamejs'),
      context.audioWorklet.addModule(`data:text/javascript,${encodeURIComponent(tap)}`),
    ]);
    const encoder = new Mp3Encoder(1, sampleRate, kilobits);
    const node = new AudioWorkletNode(context, 'tap');
    const pass = (mp3: Uint8Array) => mp3.length > 0 && onPiece(mp3);
    node.port.addEventListener('message', ({ data }) => pass(encoder.encodeBuffer(asIntegers(data))));
    node.port.start();
    // Browsers run only what leads to the loudspeaker; this node hands it silence.
    context.createMediaStreamSource(stream).connect(node).connect(context.destination);
    return async () => {
      await close();
      pass(encoder.flush());
    };
  } catch (problem) {
    await close();
    throw problem;
  }
}

let running: Promise<() => Promise<void>> | undefined;

export const recorder: Recorder = {
  async start(onPiece) {
    if (!navigator.mediaDevices) return 'missing';
    const own = recorder.stop().then(() => open(onPiece));
    running = own; // at once: whoever stops it before it stands must find it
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
