"""Turns the voices into plain samples, some of them raised like those of children."""
import glob, json, os, random, subprocess
from concurrent.futures import ThreadPoolExecutor

random.seed(5)
files = [f for f in glob.glob('voices/**/*_desc_*.ogg', recursive=True)]
random.shuffle(files)
files = files[:4200]
files += [f for f in glob.glob('voices/**/ktuberling/sounds/*/*.ogg', recursive=True) if '/en/' not in f]
files += [f for f in glob.glob('voices/**/klettres/**/*.ogg', recursive=True) if '/klettres/en' not in f]
files += glob.glob('voices/**/*.g722', recursive=True) + glob.glob('voices/**/librivox/*.wav', recursive=True)

os.makedirs('clean', exist_ok=True)
os.makedirs('spoken', exist_ok=True)
texts = [line.split(',')[0] for line in open('/usr/share/dict/words')] if os.path.exists('/usr/share/dict/words') else \
    'dog cat think this ship chair juice yellow water thirty orange mother garden window quickly bridge'.split()
for voice in ('slt', 'rms', 'awb', 'kal16'):
    for index, text in enumerate(random.sample(texts, min(180, len(texts)))):
        name = f'spoken/{voice}{index}.wav'
        subprocess.run(['flite', '-voice', voice, '-t', text, name], check=True)
        files.append(name)
random.shuffle(files)
files = files[:int(os.environ.get('MOST', len(files)))]

def prepare(job):
    index, file = job
    raised = random.Random(index).choice([1, 1, 1.1, 1.2, 1.25, 1.3, 1.4])
    out = f'clean/{index}.raw'
    shape = ['-f', 'g722'] if file.endswith('g722') else []
    change = f'aresample=48000,asetrate={int(48000 * raised)},aresample=16000,aformat=channel_layouts=mono'
    done = subprocess.run(['ffmpeg', '-v', 'error', '-y', *shape, '-i', file, '-t', '9', '-af', change, '-f', 's16le', out])
    return done.returncode == 0 and os.path.getsize(out) > 6400 and {'id': index, 'raised': raised}

with ThreadPoolExecutor() as threads:
    json.dump([take for take in threads.map(prepare, enumerate(files)) if take], open('list.json', 'w'))
