"""
Converts each voice to samples twice: unchanged, and with another pitch, which is mostly raised like a child's.
The sounds are known only for the words and letters that Flite, eSpeak and Festival say, not for recordings of people.
"""
import glob, json, os, random, subprocess
from concurrent.futures import ThreadPoolExecutor
from multiprocessing import Pool
import numpy as np, soundfile
from scipy.signal import resample

random.seed(5)
known = json.load(open('words.json'))
people = glob.glob('voices/**/*_desc_*.ogg', recursive=True)
random.shuffle(people)
people = people[:4800]
people += [f for f in glob.glob('voices/**/ktuberling/sounds/*/*.ogg', recursive=True) if '/en/' not in f]
people += [f for f in glob.glob('voices/**/klettres/**/*.ogg', recursive=True) if '/klettres/en' not in f]
people += glob.glob('voices/**/*.g722', recursive=True)
people += glob.glob('voices/**/librivox/*.wav', recursive=True) * 6
jobs = [{'file': file} for file in people]

os.makedirs('spoken', exist_ok=True)
commands, festival = [], ['(voice_ked_diphone)']
pitch = {'slt': 170, 'rms': 95, 'awb': 130, 'kal16': 105}
for voice, count, letters in (('slt', 1500, 8), ('rms', 1500, 8), ('awb', 1500, 8), ('kal16', 1000, 5),
                              ('espeak', 1500, 12), ('ked', 1300, 4)):
    for index, word in enumerate(random.sample(known['words'], count) + known['letters'] * letters):
        name, text = f'spoken/{voice}{index}.wav', word['text'].upper() if len(word['text']) == 1 else word['text']
        if voice == 'espeak':
            who = random.choice(['en-us', 'en-gb', 'en-gb-x-rp', 'en-gb-scotland']) + '+' + random.choice('m1 m2 m3 m4 m5 m7 f1 f2 f3 f4 f5'.split())
            commands.append(['espeak-ng', '-v', who, '-s', str(random.randint(105, 165)), '-p', str(random.randint(30, 75)), '-w', name, text])
        elif voice == 'ked':
            festival.append(f"(Parameter.set 'Duration_Stretch {random.uniform(.9, 1.4):.2f})")
            festival.append(f'(utt.save.wave (utt.synth (Utterance Text "{text}")) "{name}" \'riff)')
        else:
            commands.append(['flite', '-voice', voice, '--setf', f'int_f0_target_mean={pitch[voice] * random.uniform(.85, 1.35):.0f}',
                             '--setf', f'duration_stretch={random.uniform(.9, 1.5):.2f}', '-t', text, '-o', name])
        jobs.append({'file': name, 'voice': voice, **word})
open('ked.scm', 'w').write('\n'.join(festival))
commands.append(['festival', '-b', 'ked.scm'])
with ThreadPoolExecutor() as threads:
    list(threads.map(lambda command: subprocess.run(command, capture_output=True), commands))

def at_tempo(sound, tempo):
    """Changes the speed but not the pitch. Overlapping pieces are placed where they fit the piece before best."""
    step, size, reach = 160, 480, 100
    window = np.hanning(size + 1)[:-1]
    padded = np.concatenate([np.zeros(size), sound, np.zeros(2 * size)])
    count = int(len(sound) / tempo / step)
    out, weight, last = np.zeros(count * step + size), np.zeros(count * step + size), None
    for index in range(count):
        at = int(index * step * tempo) + size // 2
        if last is not None:
            start = max(0, at - reach)
            at = start + int(np.argmax(np.correlate(padded[start:at + reach + size], padded[last + step:last + step + size], 'valid')))
        out[index * step:index * step + size] += window * padded[at:at + size]
        weight[index * step:index * step + size] += window
        last = at
    return (out / np.maximum(weight, .1))[size // 2:]

def prepare(index):
    job, random_ = jobs[index], random.Random(index)
    raised = random_.choice([1, 1, random_.uniform(.93, 1.1), random_.uniform(1, 1.4), random_.uniform(1.1, 1.4), random_.uniform(1.15, 1.35)])
    tempo = random_.uniform(.72, 1.05) if raised > 1.08 else 1  # children speak slowly
    if job['file'].endswith('g722'):
        raw = subprocess.run(['ffmpeg', '-v', 'error', '-f', 'g722', '-i', job['file'], '-f', 's16le', '-'], capture_output=True).stdout
        sound, rate = np.frombuffer(raw, np.int16) / 32768, 16000
    else:
        sound, rate = soundfile.read(job['file'], always_2d=True)
        sound = sound.mean(1)
    if 'ways' not in job: sound = sound[:int(3.2 * rate)]
    if len(sound) < .15 * rate: return None
    longer = np.concatenate([sound, np.zeros(-len(sound) % 4000 + 4000)])  # a length that `resample` processes quickly
    def played(speed): return resample(longer, int(len(longer) / rate / speed * 16000))[:int(len(sound) / rate / speed * 16000)]
    for folder, samples in (('clean', played(1)), ('raised', at_tempo(played(raised), tempo))):
        (np.clip(samples, -1, 1) * 32767).astype('<i2').tofile(f'{folder}/{index}.raw')
    return {'id': index, 'raised': raised, 'tempo': tempo, **job}

for folder in ('clean', 'raised'): os.makedirs(folder, exist_ok=True)
with Pool() as pool:
    json.dump([take for take in pool.imap(prepare, range(len(jobs)), 50) if take], open('list.json', 'w'))
