"""Teaches the ear: teach.py features | begin MINUTES | refine MINUTES PART | join | write FILE"""
import json, math, os, sys, time
import numpy as np, torch

model = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'model')
step, *more = sys.argv[1:]

# The engine's own way from sound to cepstra (feat.params).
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

late = 1105  # samples by which a decoded MP3 comes too late
def features(take):
    coded, room = (np.fromfile(f'{kind}/{take["id"]}.raw', np.int16).astype(np.float32) for kind in ('coded', 'room'))
    length = min(len(coded) - late, len(room))
    if length < 9600: return None
    random = np.random.default_rng(take['id'])
    start = random.integers(0, 160)
    coded, room = coded[late + start:late + length], room[start:length]
    moments = np.sqrt((coded[:len(coded) // 160 * 160].reshape(-1, 160) ** 2).mean(1))
    voiced = moments[moments > moments.max() / 10]
    gain = 983 * random.uniform(.7, 1.4) / max(.8 * np.sqrt((voiced ** 2).mean()), 1)
    slower = random.choice([1, 1.1, 1.2, 1.3] if take['raised'] > 1 else [1, 1, 1.1, 1.2])
    def slow(sound):
        return np.interp(np.arange(int(len(sound) * slower)) / slower, np.arange(len(sound)), sound).astype(np.float32)
    return bands(slow(coded * gain), 30).astype(np.float16), bands(slow(room * gain), 1) @ to_cepstra

if step == 'features':
    takes = [take for take in map(features, json.load(open('list.json'))) if take]
    np.random.default_rng(0).shuffle(takes)
    np.save('heard.npy', np.concatenate([heard for heard, _ in takes]))
    np.save('wanted.npy', np.concatenate([wanted for _, wanted in takes]))
    np.save('starts.npy', np.cumsum([0] + [len(heard) for heard, _ in takes]))
    sys.exit()

heard, wanted, starts = (np.load(f'{name}.npy', mmap_mode='r') for name in ('heard', 'wanted', 'starts'))
usual, spread = (torch.tensor(get(heard[:200000].astype(np.float32), 0)) for get in (np.mean, np.std))

class Ear(torch.nn.Module):
    def __init__(self, width=256):
        super().__init__()
        conv = torch.nn.Conv1d
        self.first, self.second = conv(25, width, 9, padding=4), conv(width, width, 3, padding=3, dilation=3)
        self.third, self.last, self.direct = conv(width, width, 1), conv(width, 13, 1), conv(25, 13, 1)
        with torch.no_grad():  # begins with the plain cepstra
            self.direct.weight[:] = (torch.tensor(to_cepstra) * spread[:, None]).T[:, :, None]
            self.direct.bias[:] = usual @ torch.tensor(to_cepstra)
            self.last.weight *= .1
    def forward(self, bands):
        bands = (bands - usual[:, None]) / spread[:, None]
        known = torch.relu(self.first(bands))
        known = known + torch.relu(self.second(known))
        known = known + torch.relu(self.third(known))
        return self.last(known) + self.direct(bands)

if step == 'join':
    parts = [torch.load(f'part{part}.pt') for part in range(1, 7)]
    torch.save({name: sum(part[name] for part in parts) / len(parts) for name in parts[0]}, 'ear.pt')
    sys.exit()
if step == 'write':
    layers = torch.load('ear.pt')
    tables = [usual, spread]
    for name in ('first', 'second', 'third', 'last', 'direct'):
        tables += [layers[f'{name}.weight'].permute(2, 1, 0), layers[f'{name}.bias']]
    with open(more[0], 'wb') as file:
        for table in tables:
            table = table.numpy().ravel()
            size = np.float32(np.abs(table).max() / 32767)
            file.write(size.tobytes() + np.round(table / size).astype('<i2').tobytes())
    sys.exit()

# The engine's sounds, to judge by what the ear's mistakes lead to.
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

def streams(cepstra):
    cepstra = cepstra - cepstra.mean(2, keepdim=True)
    slope = cepstra[:, :, 4:] - cepstra[:, :, :-4]
    bend = slope[:, :, 2:] - slope[:, :, :-2]
    length = bend.shape[2]
    return [part.transpose(1, 2).reshape(-1, 13) for part in (cepstra[:, :, 3:3 + length], slope[:, :, 1:1 + length], bend)]
def sounds(parts):
    total = 0
    for stream, values in enumerate(parts):
        sharp = .5 / variances[:, stream].reshape(-1, 13)
        mean = means[:, stream].reshape(-1, 13)
        distance = values ** 2 @ sharp.T - 2 * values @ (sharp * mean).T
        density = -(distance + (sharp * mean ** 2).sum(1) - .5 * torch.log(2 * sharp).sum(1)).reshape(-1, 42, 128)
        most = density.detach().amax(2, keepdim=True)
        near = torch.exp((density - most).clamp(min=-40)).transpose(0, 1)
        total = total + (torch.log(near @ shares[stream] + 1e-20).transpose(0, 1) + most).reshape(-1, single)
    return total

minutes, part = float(more[0]), int(more[1]) if len(more) > 1 else 0
torch.set_flush_denormal(True)
torch.manual_seed(part)
random = np.random.default_rng(part)
ear = Ear()
if step == 'refine': ear.load_state_dict(torch.load('ear.pt'))
piece = 70
lengths = np.diff(starts)
usable = np.where(lengths > piece)[0]
chance = lengths[usable] / lengths[usable].sum()
rate = 8e-4 if step == 'refine' else 2e-3
teacher = torch.optim.Adam(ear.parameters(), rate)
begun = time.time()
while (passed := (time.time() - begun) / (60 * minutes)) < 1:
    teacher.param_groups[0]['lr'] = rate / 2 * (1 + math.cos(math.pi * passed)) + 1e-5
    places = [starts[take] + random.integers(0, lengths[take] - piece) for take in random.choice(usable, 48, p=chance)]
    coded = torch.tensor(np.stack([heard[at:at + piece].astype(np.float32).T for at in places]))
    right = torch.tensor(np.stack([wanted[at:at + piece].T for at in places]))
    mine, theirs = streams(ear(coded)), streams(right)
    loss = sum((((one - other) / error) ** 2).mean() for one, other, error in zip(mine, theirs, usual_error))
    if step == 'refine':
        some = torch.randperm(len(mine[0]))[:600]
        with torch.no_grad(): truth = torch.softmax(sounds([values[some] for values in theirs]), 1)
        guess = torch.log_softmax(sounds([values[some] for values in mine]), 1)
        loss = loss / 2 - (truth * guess).sum(1).mean()
    teacher.zero_grad()
    loss.backward()
    teacher.step()
print(step, part, float(loss))
torch.save(ear.state_dict(), f'part{part}.pt' if step == 'refine' else 'ear.pt')
