/* The referee's page. It requests the state several times a second, and updates only the changed elements. */
const at = (id) => document.getElementById(id);
const choice = at('final');
const buttons = [...document.querySelectorAll('.keys [data-press]')];

/** This id tells the server which page has the referee's seat. It survives a reload. */
const page = (sessionStorage.page ??= String(Math.random()));
/** The match on this page. Buttons affect only this match. */
let match;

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
  ask('press', { press: wish, login, match, page })
    .then(show)
    .catch(() => say(at('problem'), '没有成功，请再按一次 Failed: press again'));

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

function newRow(login, hasVerdict) {
  const row = document.createElement('tr');
  row.dataset.login = login;
  for (let cell = 0; cell < 4; cell++) row.insertCell();
  if (!hasVerdict) return row;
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

/** Shows players in a table: those of the current match, or those of the last one with their results. */
function showPlayers(table, players, { hasVerdict, phase }) {
  const rows = new Map([...table.rows].map((row) => [Number(row.dataset.login), row]));
  for (const [index, player] of players.entries()) {
    const {
      login,
      name,
      account,
      number,
      isHere,
      typed = '',
      state = '',
      points,
      place,
      isPromoted,
    } = player;
    const row = rows.get(login) ?? newRow(login, hasVerdict && login >= 0); // robots have negative ids
    rows.delete(login);
    if (table.rows[index] !== row) table.insertBefore(row, table.rows[index] ?? null);
    row.className = hasVerdict ? `${state} ${isHere ? '' : 'away'}` : ''; // a result has no player to call up
    const [who, score, answer, verdict] = row.cells;
    const rank = place ? `第${place}名 ` : '';
    const away = isHere || !hasVerdict ? '' : '（未连接 away）';
    const device = account ? `（登录账号 logged in as ${account}）` : '';
    say(who, `${rank}${number ? `${String(number).padStart(3, '0')} ` : ''}${name}${device}${away}`);
    say(score, points === undefined ? '' : `${points}分`); // undefined for robots
    say(answer, `${typed}${{ right: ' ✓', wrong: ' ✗' }[state] ?? ''}`);
    const [accept, reject] = verdict.querySelectorAll('button');
    if (accept) {
      accept.disabled = reject.disabled = phase !== 'playing';
      accept.ariaPressed = String(isPromoted === true);
      reject.ariaPressed = String(isPromoted === false);
    } else if (!hasVerdict) say(verdict, { true: '晋级', false: '淘汰' }[isPromoted] ?? '');
  }
  for (const row of rows.values()) row.remove();
}

function show(state) {
  const { choices, status, isLed, phase, wanted, moment = '', word = '', seconds, players } = state;
  const { isAnswering, waiting, result } = state;
  match = state.match;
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
  say(at('waiting'), waiting ? `${waiting}人等候下一场 ${waiting} wait for the next match` : '');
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
  showPlayers(at('players'), players, { hasVerdict: true, phase });
  at('last').hidden = result.length === 0;
  showPlayers(at('result'), result, { hasVerdict: false });
}

async function refresh() {
  try {
    if (!document.hidden) {
      const state = await ask(`state?page=${page}&final=${choice.value || location.hash.slice(1)}`);
      if (state.choices.length === 0) {
        say(at('problem'), '没有赛事设有决赛 No event has a final');
        return document.body.replaceChildren(at('problem'), document.querySelector('a'));
      }
      show(state);
    }
  } catch {
    say(at('problem'), '连接中断，正在重试 No connection, reconnecting');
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
  const number = phone.value.trim();
  if (!isIn && !confirm('取消资格？他会离开比赛 The player will leave the match')) return;
  phone.value = ''; // the referee may type the next number before the response arrives
  try {
    const { name } = await ask('admit', { phone: number, isIn });
    say(at('admitted'), `${name}：${isIn ? '可以参赛' : '已取消资格'}`);
  } catch ({ message }) {
    const reason =
      message === '404'
        ? '没有这个手机号 No account has this number'
        : '没有成功，请再试一次 Failed: try again';
    say(at('admitted'), `${reason}: ${number}`);
    phone.value ||= number;
  }
});
void refresh();
