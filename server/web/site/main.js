// Shows the page that the address names after "#/". Each page is a file in pages/, and some have code here.

const ask = async (path, options) => (await fetch(`/servers/app/${path}`, options)).json();

function fill(page, values) {
  for (const [name, value] of Object.entries(values))
    for (const place of page.querySelectorAll(`[data-fill="${name}"]`)) place.textContent = value;
}

/** Without https, `navigator.clipboard` does not exist, and only the old command works. */
async function copy(text) {
  if (navigator.clipboard) return navigator.clipboard.writeText(text).catch(() => undefined);
  const field = document.createElement('textarea');
  field.value = text;
  document.body.append(field);
  field.select();
  document.execCommand('copy');
  return field.remove();
}

const behaviour = {
  /** Leads a friend who was sent the link into the room. */
  async share(page, query) {
    const { data: games } = await ask('game/ajax_list');
    const game = games.find(({ alias }) => alias === query.get('key'));
    const roomNum = query.get('roomNum') ?? '';
    if (!game || !/^\d+$/.test(roomNum)) return show('missing');
    fill(page, { game: game.name, room: roomNum });
    const invitation = JSON.stringify({
      gameMode: `${game.name}|联机模式`,
      h5: 1,
      path: `pages/games/${game.alias}/game_${game.alias}_find_room`,
      gameInfo: game,
      roomNum,
    });
    for (const link of page.querySelectorAll('a')) {
      link.addEventListener('click', async (event) => {
        event.preventDefault();
        await copy(invitation);
        // The app in this browser may not be allowed to read the clipboard, so it also looks here.
        if (link.protocol === location.protocol) sessionStorage.setItem('invitation', invitation);
        location.assign(link.href);
      });
    }
    return undefined;
  },

  async results(page, query) {
    const reply = await fetch('/h5/results', { headers: { authorization: query.get('t') ?? '' } });
    const { name, school, done } = await reply.json();
    if (!done) return fill(page, { name: '登录后可以查看自己的测评结果' });
    fill(page, {
      name,
      school,
      none: done.length ? '' : '还没有测评记录。完成一次口语测评后，结果会出现在这里。',
    });
    const row = page.querySelector('template').content.firstElementChild;
    for (const { score, ...test } of done) {
      const own = row.cloneNode(true);
      fill(own, { ...test, score: `${score}分` });
      page.append(own);
    }
    return undefined;
  },

  feedback(page) {
    const form = page.querySelector('form');
    form.addEventListener('submit', async (event) => {
      event.preventDefault();
      const reply = await fetch('/h5/feedback', {
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify(Object.fromEntries(new FormData(form))),
      }).catch(() => undefined);
      if (reply?.ok) form.reset();
      fill(page, { answer: reply?.ok ? '已收到，谢谢你告诉我们！' : '没有发送成功，请稍后再试。' });
    });
  },

  semiThirdRound(page, query) {
    fill(page, { season: (query.get('season') ?? '').replace('~', '–') });
  },
};

async function show(name, query = new URLSearchParams()) {
  const file = await fetch(`pages/${name}.html`);
  if (!file.ok) return show('missing');
  const page = document.querySelector('main');
  page.className = name;
  page.innerHTML = await file.text();
  document.title = page.querySelector('h1').textContent;
  return behaviour[name]?.(page, query);
}

function follow() {
  const [, name = 'missing', query] = /^#\/(\w+)(?:\?(.*))?$/.exec(location.hash) ?? [];
  return show(name, new URLSearchParams(query));
}

/** Tells the user that the page did not load. It loads again after a tap on the button, or when the network is back. */
function tellLoss() {
  const page = document.querySelector('main');
  page.className = 'missing';
  page.innerHTML =
    '<h1>没有加载出来</h1><p>请检查网络。</p><button class="button" type="button">重试</button>';
  page.querySelector('button').addEventListener('click', start);
  addEventListener('online', start, { once: true });
}
const start = () => follow().catch(tellLoss);

// Inside the app, the links to the app are hidden.
document.body.classList.toggle('framed', parent !== window);
addEventListener('hashchange', start);
await start();
