export const SAMPLE_RATE = 44100;

/** Makes the sound of one note from its frequency in hertz and its length in seconds. */
export type Instrument = (frequency: number, held: number) => Float32Array;

const wave = (turns: number) => Math.sin(2 * Math.PI * turns);

function shape(seconds: number, valueAt: (time: number) => number): Float32Array {
  const length = Math.round(seconds * SAMPLE_RATE);
  return Float32Array.from({ length }, (_, index) => valueAt(index / SAMPLE_RATE));
}

/** Random numbers that are the same in every run, so that a piece always gives the same file. */
export function dice(): () => number {
  let state = 1;
  return () => (state = (state * 48271) % 2147483647) / 2147483647;
}

/** A bar, string or bell. Each partial has a multiple of the frequency, a loudness, and the speed at which it fades. */
export function struck(...partials: [multiple: number, loudness: number, fading: number][]): Instrument {
  const slowest = Math.min(...partials.map(([, , fading]) => fading));
  return (frequency) => {
    const damping = Math.sqrt(frequency / 440); // short bars and strings ring for a shorter time
    return shape(6 / (slowest * damping), (time) => {
      let value = 0;
      for (const [multiple, loudness, fading] of partials) {
        value += loudness * Math.exp(-fading * damping * time) * wave(multiple * frequency * time);
      }
      return value * Math.min(1, time / 0.002);
    });
  };
}

/** A wind instrument, with the loudness of each harmonic and the seconds until the tone is full. */
export function blown(harmonics: number[], attack: number): Instrument {
  return (frequency, held) =>
    shape(held + attack, (time) => {
      const accent = 0.75 + 0.25 * Math.exp(-6 * time);
      const breath = accent * Math.min(1, time / attack, (held + attack - time) / attack);
      const turns = frequency * (time + 0.0002 * wave(5 * time));
      // A soft tone has fewer harmonics than a loud one.
      return harmonics.reduce(
        (sum, loudness, i) => sum + loudness * breath ** (1 + i / 2) * wave((i + 1) * turns),
        0,
      );
    });
}

/** A drum. The pitch falls quickly at the start. */
export function drum(fading: number): Instrument {
  return (frequency) =>
    shape(
      6 / fading,
      (time) => Math.exp(-fading * time) * wave(frequency * (time - 0.04 * Math.exp(-30 * time))),
    );
}

/** A shaker: filtered noise, whose pitch does not matter. */
export function shaker(fading: number): Instrument {
  return () => {
    const next = dice();
    let [one, two] = [0, 0];
    return shape(6 / fading, (time) => {
      const noise = next() - 0.5;
      const hiss = noise - 2 * one + two; // keeps only high frequencies
      [one, two] = [noise, one];
      return hiss * Math.exp(-fading * time) * Math.min(1, time / 0.01);
    });
  };
}
