"""Trains an ear: teach.py label | features | learn MINUTES PART PARTS | write FILE"""
import json, math, os, sys, time
from multiprocessing import Pool
import numpy as np, torch

model = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'model')
step, *more = sys.argv[1:]
torch.set_num_threads(1)
torch.set_flush_denormal(True)

# The engine's own conversion from sound to cepstra (feat.params).
def filters(count=25, low=130., high=6800.):
    mel = np.linspace(2595 * np.log10(1 + low / 700), 2595 * np.log10(1 + high / 700), count + 2)
    edges = np.floor(700 * (10 ** (mel / 2595) - 1) / 31.25 + .5) * 31.25
    hertz = np.arange(257) * 31.25
    rows = [np.clip(np.minimum((hertz - a) / (b - a), (c - hertz) / (c - b)), 0, None) * 2 / (c - a)
            for a, b, c in zip(edges, edges[1:], edges[2:])]
    return np.array(rows, np.float32).T
bank = filters()
cosines = np.cos(np.pi / 25 * np.arange(13)[:, None] * (np.arange(25) + .5)) * np.sqrt(2 / 25)
cosines[0] = np.sqrt(1 / 25)
to_cepstra = (cosines * (1 + 11 * np.sin(np.arange(13) * np.pi / 22))[:, None]).T.astype(np.float32)
def bands(sound, least):
    sharp = sound.copy()
    sharp[1:] -= .97 * sound[:-1]
    frames = np.lib.stride_tricks.sliding_window_view(sharp, 410)[::160] * np.hamming(410).astype(np.float32)
    return np.log(np.abs(np.fft.rfft(frames, 512)).astype(np.float32) ** 2 @ bank + least)

# The engine's acoustic model. It shows which mistakes of the ear mislead the engine.
def table(name):
    data = open(f'{model}/{name}', 'rb').read()
    at = data.index(b'endhdr\n') + 11
    return np.frombuffer(data, np.float32, 42 * 3 * 128 * 13, at + 28).reshape(42, 3, 128, 13).copy()
means, variances = torch.tensor(table('means')), torch.tensor(np.maximum(table('variances'), .01))
single = 126  # sounds by themselves, three parts each
shares = np.frombuffer(open(f'{model}/sendump', 'rb').read()[-3 * 128 * 5126:], np.uint8).reshape(3, 128, 5126)
shares = torch.exp(-math.log(1.0001) * 1024 * torch.tensor(shares[:, :, :single].astype(np.float32)))
shares = shares.reshape(3, 128, 42, 3).permute(0, 2, 1, 3).contiguous()
usual_error = variances.mean((0, 2)).sqrt()
names = ('+NSN+ +SPN+ AA AE AH AO AW AY B CH D DH EH ER EY F G HH IH IY JH K L M N NG OW OY P R S SH SIL T TH UH UW V W Y '
         'Z ZH').split()
densities = []
for stream in range(3):
    sharp, mean = .5 / variances[:, stream].reshape(-1, 13), means[:, stream].reshape(-1, 13)
    densities.append((sharp.T.contiguous(), (2 * sharp * mean).T.contiguous(), (sharp * mean ** 2).sum(1) - .5 * torch.log(2 * sharp).sum(1)))

def streams(cepstra):
    """The values that the engine compares: the cepstra and their changes. Three frames are lost at each end."""
    slope = cepstra[:, :, 4:] - cepstra[:, :, :-4]
    bend = slope[:, :, 2:] - slope[:, :, :-2]
    length = bend.shape[2]
    return [part.transpose(1, 2).reshape(-1, 13) for part in (cepstra[:, :, 3:3 + length], slope[:, :, 1:1 + length], bend)]
def sounds(parts):
    """The likelihood of each part of a sound, according to the engine."""
    total = 0
    for stream, values in enumerate(parts):
        sharp, tilt, base = densities[stream]
        density = (values @ tilt - values ** 2 @ sharp - base).reshape(-1, 42, 128)
        most = density.detach().amax(2, keepdim=True)
        near = torch.exp((density - most).clamp(min=-40)).transpose(0, 1)
        total = total + (torch.log(near @ shares[stream] + 1e-20).transpose(0, 1) + most).reshape(-1, single)
    return total

# Step "label": finds the sounds in each frame of the original voice, and the cepstra that the engine should get.
before = 4800  # samples of silence around each voice
def cepstra_of(take):
    sound = np.fromfile(f'clean/{take["id"]}.raw', np.int16).astype(np.float32)
    moments = np.sqrt((sound[:len(sound) // 160 * 160].reshape(-1, 160) ** 2).mean(1))
    voiced = moments[moments > moments.max() / 10]
    padded = np.pad(sound * 1200 / max(np.sqrt((voiced ** 2).mean()), 1), before)
    noise = np.random.default_rng(take['id']).normal(0, 4, len(padded))
    return bands((padded + noise).astype(np.float32), 1) @ to_cepstra
def sum_of(take):
    cepstra = cepstra_of(take)[20:-20]
    return cepstra.sum(0), len(cepstra)
def who(take):
    """A key for recordings of the same speaker with the same microphone."""
    if 'voice' in take: return take['file'] if take['voice'] == 'espeak' else take['voice']
    return take['file'].split('_desc_')[1] if '_desc_' in take['file'] else os.path.dirname(take['file'])
def any_sounds(scores):
    """The likelihood of each part of a sound if the sounds can have any order."""
    like = np.exp(np.maximum(scores - scores.max(1, keepdims=True), -50)) + 1e-20
    def on(p):
        by_sound, moved = p.reshape(42, 3), np.empty((42, 3))
        moved[:, 1:], moved[:, 0] = by_sound[:, :2], by_sound[:, 2].sum() / 42
        return .6 * p + .4 * moved.ravel()
    def back(p):
        by_sound, moved = p.reshape(42, 3), np.empty((42, 3))
        moved[:, :2], moved[:, 2] = by_sound[:, 1:], by_sound[:, 0].sum() / 42
        return .6 * p + .4 * moved.ravel()
    both, p = np.empty(scores.shape), np.full(single, 1 / single)
    for t in range(len(scores)):
        p = (on(p) if t else p) * like[t]
        both[t] = p = p / p.sum()
    p = np.ones(single)
    for t in range(len(scores) - 1, -1, -1):
        both[t] *= p
        p = back(p * like[t])
        p /= p.sum()
    return both / both.sum(1, keepdims=True)
def known_sounds(scores, ways):
    """The parts of sounds in the pronunciation of the word that fits best."""
    best = -math.inf, None
    for way in ways:
        parts = np.array([3 * names.index(name) + part for name in ['SIL', *way.split(), 'SIL'] for part in range(3)])
        value, came = np.full(len(parts), -1e9), np.zeros((len(scores), len(parts)), bool)
        value[0] = scores[0, parts[0]]
        for t in range(1, len(scores)):
            moved = np.concatenate([[-1e9], value[:-1]])
            came[t] = moved > value
            value = np.where(came[t], moved, value) + scores[t, parts]
        if value[-1] > best[0]:
            path, at = np.empty(len(scores), int), len(parts) - 1
            for t in range(len(scores) - 1, -1, -1):
                path[t] = parts[at]
                at -= came[t, at]
            best = value[-1], path
    return np.eye(single)[best[1]]
def label(job):
    take, mean = job
    cepstra = (cepstra_of(take) - mean).astype(np.float32)
    with torch.no_grad(): scores = sounds(streams(torch.tensor(cepstra.T[None]))).numpy()
    truth = known_sounds(scores, take['ways']) if 'ways' in take else any_sounds(.5 * scores)
    return cepstra.astype(np.float16), np.pad(np.round(255 * truth), ((3, 3), (0, 0)), 'edge').astype(np.uint8)

if step == 'label':
    takes, sums = json.load(open('list.json')), {}
    # On average the speakers of the engine's training data had slightly different cepstra.
    shift = np.array([5.6, 0, -1.1, .5, 0, -1.4, -2.2, -.9, .2, .5, .3, -1.2, 1.3])
    with Pool() as pool:
        for take, (total, count) in zip(takes, pool.imap(sum_of, takes, 50)):
            all_, frames = sums.get(who(take), (0, 0))
            sums[who(take)] = all_ + total, frames + count
        usual = sum(total for total, _ in sums.values()) / sum(count for _, count in sums.values())
        mean = {key: (total + 300 * usual) / (count + 300) + shift for key, (total, count) in sums.items()}
        found = pool.map(label, [(take, mean[who(take)]) for take in takes], 50)
    np.save('wanted.npy', np.concatenate([cepstra for cepstra, _ in found]))
    np.save('truth.npy', np.concatenate([truth for _, truth in found]))
    np.save('places.npy', np.cumsum([0] + [len(truth) for _, truth in found]))
    sys.exit()

# Step "features": takes the raised voice from the recording, and cuts and scales it like the server.
late = 1105  # samples by which a decoded MP3 is delayed
def speech_in(sound):
    loudness = np.sqrt((sound[:len(sound) // 160 * 160].reshape(-1, 160) ** 2).sum(1))
    order = np.sort(loudness)
    voice = np.where(loudness > max(order[-10] / 10, math.sqrt(order[-10] * order[len(order) // 10])))[0]
    first = max(0, voice[0] * 160 - 4000) if len(voice) else 0
    return first, sound[first:(voice[-1] + 1) * 160 + 4000] if len(voice) else sound
def features(job):
    take, first_place, last_place, turn = job
    random = np.random.default_rng(10 * take['id'] + turn)
    first, speech = speech_in(np.fromfile(f'coded/{take["id"]}.raw', np.int16).astype(np.float32))
    cut = random.integers(0, 160)
    speech = speech[cut:] * 983 * random.uniform(.85, 1.2) / max(np.sqrt((speech ** 2).mean()), 1)
    slower = random.choice([1, 1, random.uniform(1, 1.35), 1.2, 1.3])
    if take['raised'] < 1.05: slower = random.choice([1, 1, 1, slower])
    if len(speech) < 3200: return None
    speech = np.interp(np.arange(int(len(speech) * slower)) / slower, np.arange(len(speech)), speech).astype(np.float32)
    heard = bands(speech, 30)
    moments = (np.arange(len(heard)) * 160 + 205) / slower + first + cut - late - before
    there = np.round((moments * take['raised'] * take['tempo'] + before - 205) / 160).astype(np.int32)
    return heard.astype(np.float16), first_place + np.clip(there, 0, last_place - first_place - 1), 'ways' in take

if step == 'features':
    takes, places = json.load(open('list.json')), np.load('places.npy')
    jobs = [(take, places[at], places[at + 1], turn) for turn in range(2) for at, take in enumerate(takes)]
    with Pool() as pool: found = [take for take in pool.map(features, jobs, 50) if take]
    np.save('heard.npy', np.concatenate([take[0] for take in found]))
    np.save('there.npy', np.concatenate([take[1] for take in found]))
    np.save('known.npy', [take[2] for take in found])
    np.save('starts.npy', np.cumsum([0] + [len(take[0]) for take in found]))
    sys.exit()

heard, there, known, starts, wanted, truth = (np.load(f'{name}.npy', mmap_mode='r')
                                              for name in ('heard', 'there', 'known', 'starts', 'wanted', 'truth'))
usual, spread = (torch.tensor(get(heard[:200000].astype(np.float32), 0)) for get in (np.mean, np.std))

class Ear(torch.nn.Module):
    def __init__(self, width=256):
        super().__init__()
        conv = torch.nn.Conv1d
        self.first, self.whole = conv(25, width, 9, padding=4), conv(width, width, 1)
        self.second, self.third = conv(width, width, 3, padding=3, dilation=3), conv(width, width, 3, padding=6, dilation=6)
        self.fourth, self.last, self.direct = conv(width, width, 1), conv(width, 13, 1), conv(25, 13, 1)
        self.tell = conv(width, single, 1)  # only used in training, to direct it to the differences between sounds
        with torch.no_grad():  # starts with the unchanged cepstra
            self.direct.weight[:] = (torch.tensor(to_cepstra) * spread[:, None]).T[:, :, None]
            self.last.weight *= .1
    def forward(self, bands, mask):
        bands = (bands - usual[:, None]) / spread[:, None] * mask
        known = torch.relu(self.first(bands)) * mask
        whole = self.whole(known.sum(2, keepdim=True) / mask.sum(2, keepdim=True))
        known = known + torch.relu(self.second(known) + whole) * mask
        known = known + torch.relu(self.third(known)) * mask
        known = known + torch.relu(self.fourth(known)) * mask
        return self.last(known) + self.direct(bands), self.tell(known)

if step == 'write':
    layers = torch.load('ear.pt')
    tables = [usual, spread]
    for name in ('first', 'whole', 'second', 'third', 'fourth', 'last', 'direct'):
        tables += [layers[f'{name}.weight'].permute(2, 1, 0), layers[f'{name}.bias']]
    with open(more[0], 'wb') as file:
        for table in tables:
            table = table.numpy().ravel()
            size = np.float32(np.abs(table).max() / 32767)
            file.write(size.tobytes() + np.round(table / size).astype('<i2').tobytes())
    sys.exit()

# Step "learn": several processes train at the same time and average their weights after every ten steps.
minutes, part, parts = float(more[0]), int(more[1]), int(more[2])
torch.distributed.init_process_group('gloo', init_method='tcp://127.0.0.1:29741', rank=part, world_size=parts)
torch.manual_seed(0)
ear = Ear()
if os.path.exists('ear.pt'): ear.load_state_dict(torch.load('ear.pt'))
torch.manual_seed(part)
random = np.random.default_rng([part, int(time.time())])
size, piece, lengths = 32, 110, np.diff(starts)
people, voices = (np.where((known == kind) & (lengths > 40))[0] for kind in (False, True))
chance = lengths[people] / lengths[people].sum()
teacher = torch.optim.Adam(ear.parameters())
begun, turn, learning = time.time(), 0, parts
while learning == parts:
    passed = min(1, (time.time() - begun) / (60 * minutes))
    teacher.param_groups[0]['lr'] = 1e-3 * min(1, (turn + 20) / 300) * (1 + math.cos(math.pi * passed)) / 2 + 1e-5
    coded, mask = np.zeros((size, 25, piece), np.float32), np.zeros((size, 1, piece), np.float32)
    right, said = np.zeros((size, 13, piece), np.float32), np.zeros((size, piece, single), np.float32)
    chosen = np.concatenate([random.choice(people, 14, p=chance), random.choice(voices, size - 14)])
    for row, take in enumerate(chosen):
        length = min(lengths[take], piece if known[take] else random.integers(60, piece + 1))
        first = starts[take] + random.integers(0, lengths[take] - length + 1)
        place = there[first:first + length]
        coded[row, :, :length], mask[row, :, :length] = heard[first:first + length].T, 1
        right[row, :, :length], said[row, :length] = wanted[place].T, truth[place] / np.float32(255)
    # Simulates another microphone for each recording.
    tilt = np.linspace(-1, 1, 25)[:, None] * random.uniform(-2.5, 2.5, (size, 1, 1)) * random.integers(0, 2, (size, 1, 1))
    coded += np.float32(random.normal(0, .25, (size, 1, 1)) + tilt + np.cumsum(random.normal(0, .15, (size, 25, 1)), 1))

    mask, said = torch.tensor(mask), torch.tensor(said)
    mine, told = ear(torch.tensor(coded), mask)
    inner = (mask[:, 0, 6:] > 0).reshape(-1)
    own, theirs = streams(mine), streams(torch.tensor(right))
    fit = sum((((one - other) / error).abs().clamp(max=6) ** 2)[inner].mean() for one, other, error in zip(own, theirs, usual_error))
    some = torch.nonzero(inner)[:, 0]
    some = some[torch.randperm(len(some))[:450]]
    guess = torch.log_softmax(.4 * sounds([values[some] for values in own]), 1)
    engine = -(said[:, 3:-3].reshape(-1, single)[some] * guess).sum(1).mean()
    aside = -(said * torch.log_softmax(told.transpose(1, 2), 2)).sum(2)[mask[:, 0] > 0].mean()
    teacher.zero_grad()
    (fit / 3 + 1.5 * engine + aside / 3).backward()
    torch.nn.utils.clip_grad_norm_(ear.parameters(), 5)
    teacher.step()
    turn += 1
    if turn % 10 == 0:
        shared = torch.cat([torch.nn.utils.parameters_to_vector(ear.parameters()).detach(), torch.tensor([float(passed < 1)])])
        torch.distributed.all_reduce(shared)
        torch.nn.utils.vector_to_parameters(shared[:-1] / parts, ear.parameters())
        learning = round(float(shared[-1]))
        if part == 0 and turn % 200 == 0: print(turn, float(fit), float(engine), float(aside), flush=True)
if part == 0: torch.save(ear.state_dict(), 'ear.pt')
