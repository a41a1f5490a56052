/* The referee's seat. It asks for the state several times a second, and changes only what is new. */
const at = (id) => document.getElementById(id);
const choice = at('final');
const buttons = [...document.querySelectorAll('.keys [data-press]')];

const say = (node, text) => {
  if (node.textContent !== text) node.textContent = text;
};

async function ask(path, body) {
  const reply = await fetch(`/desk/referee/${path}`, {
    ...(body && {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ final: choice.value, ...body }),
    }),
  });
  if (!reply.ok) throw new Error(String(reply.status));
  return reply.json();
}

const press = (wish, login) =>
  ask('press', { press: wish, login })
    .then(show)
    .catch(() => say(at('problem'), '没有成功，请再按一次 Not done: press again'));

function showChoices(choices) {
  const key = JSON.stringify(choices);
  if (choice.dataset.shown === key) return;
  choice.dataset.shown = key;
  const wanted = choice.value || location.hash.slice(1);
  const order = choices.toSorted((one, other) => Math.sign(other.count) - Math.sign(one.count));
  choice.replaceChildren(
    ...order.map(({ key: value, count, name }) => new Option(`${count ? `● ${count} ` : ''}${name}`, value)),
  );
  if (choices.some(({ key: value }) => value === wanted)) choice.value = wanted;
}

function newRow(login) {
  const row = document.createElement('tr');
  row.dataset.login = login;
  for (let cell = 0; cell < 4; cell++) row.insertCell();
  for (const [wish, label] of [
    ['accept', '晋级'],
    ['reject', '淘汰'],
  ]) {
    const button = document.createElement('button');
    button.textContent = label;
    button.addEventListener('click', () => press(wish, login));
    row.cells[3].append(button, ' ');
  }
  return row;
}

function showPlayers(players) {
  const rows = new Map([...at('players').rows].map((row) => [Number(row.dataset.login), row]));
  for (const { login, name, number, isHere, typed = '', state = '', points, isPromoted } of players) {
    const row = rows.get(login) ?? at('players').appendChild(newRow(login));
    rows.delete(login);
    row.className = `${state} ${isHere ? '' : 'away'}`;
    const [who, score, answer, verdict] = row.cells;
    say(
      who,
      `${number ? `${String(number).padStart(3, '0')} ` : ''}${name}${isHere ? '' : '（未连接 away）'}`,
    );
    say(score, points === undefined ? '' : `${points}分`); // robots have none
    say(answer, `${typed}${{ right: ' ✓', wrong: ' ✗' }[state] ?? ''}`);
    const [accept, reject] = verdict.querySelectorAll('button');
    for (const button of [accept, reject]) button.hidden = login < 0;
    accept.ariaPressed = String(isPromoted === true);
    reject.ariaPressed = String(isPromoted === false);
  }
  for (const row of rows.values()) row.remove();
}

function show(state) {
  const { choices, status, isLed, phase, wanted, moment = '', word = '', seconds, players } = state;
  const { isAnswering } = state;
  say(at('problem'), '');
  showChoices(choices);
  at('open').disabled = status !== 0;
  at('open').classList.toggle('wanted', status === 0 && players.length > 0);
  at('sit').ariaPressed = String(isLed);
  const isWaiting = phase === 'waiting';
  const isAnybodyHere = players.some(({ isHere }) => isHere);
  const isPlaying = phase === 'starting' || phase === 'playing';
  const nobody = ['比赛未开放 The stage is not open', '等待选手入场 Waiting for players', '比赛已结束 Over'];
  say(
    at('moment'),
    isPlaying
      ? moment
      : isWaiting && isAnybodyHere
        ? '选手入场中 Players are coming'
        : nobody[phase && !isWaiting ? 2 : status],
  );
  say(at('word'), isPlaying ? word : '');
  say(at('seconds'), seconds === undefined || isWaiting ? '' : `${seconds}s`);
  for (const button of buttons) {
    const wish = button.dataset.press;
    button.classList.toggle('wanted', isLed && wish === wanted);
    const isStep = wish === 'start' || wish === 'next';
    const endsClock = wish === 'next' && seconds !== undefined;
    const isClip = ['word', 'definition', 'sentence', 'part_of_speech'].includes(wish);
    button.disabled = isStep
      ? (wish !== wanted && !endsClock) || (isWaiting && !isAnybodyHere)
      : !isPlaying || (isClip && isAnswering === false);
  }
  showPlayers(players);
}

async function refresh() {
  try {
    if (!document.hidden) show(await ask(`state?final=${choice.value || location.hash.slice(1)}`));
  } catch {
    say(at('problem'), '连接中断，正在重试 No connection, trying again');
  }
  setTimeout(refresh, 300);
}

for (const button of document.querySelectorAll('[data-press]'))
  button.addEventListener('click', () => {
    const isGrave = button.classList.contains('grave');
    if (!isGrave || confirm(`${button.firstChild.textContent}？`)) void press(button.dataset.press);
  });
at('sit').addEventListener('click', () => press(at('sit').ariaPressed === 'true' ? 'leave' : 'sit'));
choice.addEventListener('change', () => (location.hash = choice.value));
at('admit').addEventListener('submit', async (event) => {
  event.preventDefault();
  const isIn = event.submitter.value === 'in';
  const { phone } = event.target.elements;
  if (!isIn && !confirm('取消资格？他会离开比赛 He leaves the match')) return;
  const done = await ask('admit', { phone: phone.value.trim(), isIn }).catch(() => undefined);
  say(
    at('admitted'),
    done ? `${done.name}：${isIn ? '可以参赛' : '已取消资格'}` : '没有这个手机号 Nobody has this number',
  );
  if (done) phone.value = '';
});
void refresh();
