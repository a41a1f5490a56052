/** Functions that Chrome up to 104 and iPads with iPadOS 15 lack. Only these browsers load this file. */
const define = (owner, functions) => {
  for (const [name, value] of Object.entries(functions))
    if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true });
};

define(Object, {
  hasOwn: (record, key) => Object.prototype.hasOwnProperty.call(record, key),
});

define(Array.prototype, {
  findLastIndex(fits, self) {
    let place = this.length - 1;
    while (place >= 0 && !fits.call(self, this[place], place, this)) place--;
    return place;
  },
  findLast(fits, self) {
    return this[this.findLastIndex(fits, self)];
  },
});

define(AbortSignal.prototype, {
  throwIfAborted() {
    if (this.aborted) throw this.reason || new DOMException('signal is aborted without reason', 'AbortError');
  },
});

/** `vh` includes the area behind the browser's own bars, so the app uses this variable instead. */
const measure = () => document.documentElement.style.setProperty('--window-h', `${innerHeight / 100}px`);
addEventListener('resize', measure);
measure();
