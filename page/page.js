// What a page has to do so that the game can be played in it. What the game asks of it stands in browser.js.
// page/pack puts this into index.html, and before it where the game is: PROGRAM, PACK, and the BYTES of both.
const find = id => document.getElementById(id);

// --- the picture before the game's own --------------------------------------------------------------------------------

function say(text, button, press = 'location.reload()') {
  Object.assign(find('arrival'), {hidden: false}).style.opacity = 1;
  find('bar').hidden = true;
  find('word').hidden = false;
  find('word').innerHTML = '<p></p>' + (button ? `<button onclick="${press}">${button}</button>` : '');
  find('word').firstChild.textContent = text;
}

const sayOutOfReach = () => say('The harbour is out of reach just now.', 'TRY AGAIN');
const sayBroken = () => say('Something went wrong here.', 'TRY AGAIN');
const TOO_OLD = find('word').textContent;  // index.html shows it by itself where a browser can't even read this script
// Within another site's page threads share no memory. Where that page lets no window open either, or only one that stays empty, the
// player reads the address, and may copy it.
const sayTooOld = () => self == top
  ? say(TOO_OLD)
  : say('Zarbo plays in a window of its own.', 'OPEN', 'self.open(location); find(`word`).firstChild.textContent = location');

// --- the game's files -------------------------------------------------------------------------------------------------

let come = 0, rest = [];
async function load(name) {
  const reply = await fetch(name);
  const show = new WritableStream({write: part => find('arrival').style.setProperty('--come', (come += part.length) / BYTES)});
  reply.clone().body.pipeTo(show).catch(() => 0);  // whoever reads the reply hears of it
  return reply;
}

// The pack begins with a line that tells what is in it (here), and what comes when it is wanted (later).
async function unpack(pack) {
  const {FS} = Module, content = new Uint8Array(await (await pack).arrayBuffer()), end = content.indexOf(10);
  const {here, later} = JSON.parse(new TextDecoder().decode(content.subarray(0, end)));
  const place = (name, content) => {
    FS.mkdirTree(name.slice(0, name.lastIndexOf('/')));
    FS.writeFile(name, content, {canOwn: true});
  };
  let at = end + 1;
  for (const name in here) place(name, content.subarray(at, at += here[name]));
  for (const name in later) place(name, new Uint8Array(later[name].split('#')[1]));  // small ones are wanted sooner
  Module.later = later;
  Module.onTheWay = {files: 0, bytes: 0, come: 0};  // of these, what the game waits for
  rest = Object.values(later).map(address => address.split('#')[0]);
}

// From then on the game needs no network.
async function bringTheRest() {
  const {quota, usage} = await navigator.storage?.estimate?.() ?? {};  // not every Safari knows
  if (navigator.connection?.saveData || quota - usage < 100e6) return;  // progress needs room more than songs do
  const cached = new Set((await (await caches.open('zarbo')).keys()).map(request => request.url));
  for (const name of rest) {
    while (Module.onTheWay.files) await new Promise(done => setTimeout(done, 500));
    if (!cached.has(new URL(name, location).href)) await (await fetch(name, {priority: 'low'})).arrayBuffer();
  }
  Module.hasAll = true;
}

// A network that fails for a moment is asked again, and more and more seldom: it may be gone for hours, or the server may have another
// version by now, and these files no longer.
async function keepBringing() {
  for (let seconds = 10; !await bringTheRest().then(() => true, () => false); seconds += 10)
    await new Promise(done => setTimeout(done, seconds * 1000));
}

// --- the player's progress: a folder that the browser keeps -------------------------------------------------------------

const FOLDER = '/libsdl';
let kept = {};  // when each of its files was written that the browser has

function filesNow() {
  let files;
  Module.IDBFS.getLocalSet({mountpoint: FOLDER}, (error, {entries}) => files = entries);
  return Object.fromEntries(Object.entries(files).map(([name, {timestamp}]) => [name, +timestamp]));
}

const openStore = () =>
  new Promise((done, fail) => Module.IDBFS.getDB(FOLDER, (error, store) => error ? fail(error) : done(store)));

// A page may fall asleep or end at any moment. What it asks for is handed over at once and needs nothing more from it (commit):
// otherwise that would stay open for as long as the page sleeps, and the next one would wait for it.
async function ask(mode, tell) {
  const {dbs, DB_STORE_NAME} = Module.IDBFS, order = (dbs[FOLDER] ?? await openStore()).transaction(DB_STORE_NAME, mode);
  const answer = tell(order.objectStore(DB_STORE_NAME));
  order.commit();
  await new Promise((done, fail) => Object.assign(order, {oncomplete: done, onabort: () => fail(order.error)}));
  return answer;
}

async function readKept() {
  const answer = wish => new Promise(done => wish.onsuccess = () => done(wish.result));  // a large one may come after the end
  const [names, files] = await ask('readonly', store => Promise.all([store.getAllKeys(), store.getAll()].map(answer)));
  return names.map((name, i) => [name, files[i]]);
}

async function keep() {
  if (Module.hasLeft) return;
  kept = await ask('readwrite', store => {
    const files = filesNow();
    for (const name in files)
      if (files[name] != kept[name]) Module.IDBFS.loadLocalEntry(name, (error, file) => store.put(file, name));
    for (const name in kept) if (!files[name]) store.delete(name);
    return files;
  });
}

// Each time when a file has been written, and until it is kept. A phone that slept may have lost the way there for a moment: only what
// goes on failing is worth a word.
async function keepOn(folder, isReading, done) {
  for (let tries = 1; !await keep().then(() => true, () => false); ++tries) {
    if (tries == 4 && !Module.isRunning) --tries;  // nobody could read it yet
    if (tries == 4) Module._OnPageNotKept();
    Module.IDBFS.quit();
    await new Promise(done => setTimeout(done, (tries - 1) * 1000));
  }
  done();
}

async function remember() {
  const {FS, IDBFS} = Module;
  IDBFS.syncfs = keepOn;
  FS.mkdirTree(FOLDER);
  FS.mount(IDBFS, {autoPersist: true}, FOLDER);
  const silence = setTimeout(sayOutOfReach, 20000);
  for (const [name, file] of await readKept()) {
    IDBFS.storeLocalEntry(name, file, () => 0);
    kept[name] = +file.timestamp;
  }
  clearTimeout(silence);
}

// The way back may wake a page that was left. Another one may have played since: only if not is the rest kept, and in any case the
// game begins anew.
async function keepTheRest() {
  const isAsLeft = ([name, file]) => !file.contents || kept[name] == +file.timestamp;
  Module.hasLeft = !(await readKept()).every(isAsLeft);
  await keep();
}

addEventListener('pageshow', async event => {
  if (!event.persisted) return;
  const keepAlone = () => navigator.locks.request('zarbo', keepTheRest).catch(() => 0);  // another one may be playing just now
  if (Module.isRunning) await Promise.race([keepAlone(), new Promise(done => setTimeout(done, 1000))]);
  location.reload();
});

// --- while it is played -----------------------------------------------------------------------------------------------

async function stayAwake() {  // no phone may dim its light in the middle of a song
  if (!document.hidden) await navigator.wakeLock?.request('screen').catch(() => 0);
}

function measureNotches() {
  const css = getComputedStyle(find('notches')), pixels = Module.canvas.width / Module.canvas.clientWidth;
  Module._OnPageNotches(...['Left', 'Bottom', 'Right', 'Top'].map(side => parseFloat(css['padding' + side]) * pixels));
}

function pause(isPaused) {
  Module._OnPageHidden(isPaused);
  if (isPaused) keep().catch(() => 0);  // there may be no later moment
}

function begin() {
  Module.isRunning = true;
  document.addEventListener('visibilitychange', () => { pause(document.hidden || !!Module.hasLeft); stayAwake(); });
  Module.canvas.addEventListener('webglcontextlost', breakOff);
  addEventListener('pagehide', event => {
    Module.hasLeft ||= event.persisted;  // it falls asleep
    pause(true);
  });
  addEventListener('resize', () => setTimeout(measureNotches));
  measureNotches();
  if (Module.isOnPhone) {
    addEventListener('pointerup', arrive, {once: true});
    addEventListener('popstate', goBack);
    // A touch opens one thing only, and the chooser comes first: if the game wants it, it has asked by then.
    addEventListener('pointerup', () => setTimeout(fillScreen, 200));
  }
  find('arrival').style.opacity = 0;
  setTimeout(() => find('arrival').hidden = !Module.hasLeft, 400);  // the very first frame may have broken down
  setTimeout(keepBringing, 3000);
}

// Only a touch may ask for these.
function arrive() {
  if (!history.state) history.pushState('ahead', '');
  stayAwake();
  navigator.storage?.persist?.();
}

// The way back leads from screen to screen: the game stands one step ahead of where it began, and returns there after each step back.
// A new step each time would not do: a browser passes over those that no touch has asked for, and out of the game.
function goBack() {
  if (history.state) return;  // it has returned
  if (Module.hasLeft) return history.back();
  history.forward();
  Module._OnPageBack();
}

async function fillScreen() {  // with each touch: a phone's own gestures lead out of it
  if (Module.hasLeft || matchMedia('(display-mode: fullscreen), (display-mode: standalone)').matches) return;
  await document.documentElement.requestFullscreen?.({navigationUI: 'hide'}).catch(() => 0);
  screen.orientation?.lock?.('portrait').catch(() => 0);
}

async function leave() {
  say('Good night.', 'COME BACK');
  await keep().catch(() => 0);
  Module.hasLeft = true;
  history.back();  // to where the game began, and goBack leads out. If nothing was before it, the player's next step back closes it.
}

// A phone may take the graphics chip away from a page in the background, with all pictures on it. Whoever comes back then finds the
// title, and no word about it.
function breakOff() {
  pause(true);
  Module.hasLeft = true;
  if (document.hidden) document.addEventListener('visibilitychange', () => location.reload());
  else sayBroken();
}

// The game itself has broken down. After an invalid access of its memory the browser tells so, and nobody calls onAbort.
function breakDown() {
  keep().catch(() => 0);
  Module.hasLeft = true;
  sayBroken();
}
addEventListener('error', ({error}) => error instanceof WebAssembly.RuntimeError && breakDown());

// --- a keyboard on the screen, where there are no keys ------------------------------------------------------------------

const keys = find('keys'), FILL = '  ';  // there is always something to delete
const type = text => Module.ccall('OnPageText', null, ['string'], [text]);
let areShown = false, mayFollow = false, before = FILL;

function showKeys(isTyping, isFieldTouched) {
  mayFollow = Module.isOnPhone && isFieldTouched;
  if (!Module.isOnPhone || isTyping == areShown) return;
  areShown = isTyping;
  keys.value = before = FILL;
  areShown ? keys.focus() : keys.blur();
}

keys.addEventListener('input', () => {  // guessed words change what stands there already
  const old = [...before], now = [...keys.value];  // whole letters: two emoji may begin alike
  let same = 0;
  while (same < old.length && now[same] == old[same]) ++same;
  type('\b'.repeat(old.length - same) + now.slice(same).join(''));
  before = keys.value ||= FILL;
});
addEventListener('touchend', event => {
  if (!mayFollow) return;
  keys.style.top = `${event.changedTouches[0].clientY}px`;  // a phone moves the page until they don't cover this place
  keys.focus();  // an iPhone shows them only while a touch is handled
});
keys.addEventListener('keydown', event => {
  event.stopPropagation();
  if (event.key == 'Enter' && event.keyCode != 229) type('\n');  // 229: it chooses a word, as in Japanese
});

// --- a song of the player's own -----------------------------------------------------------------------------------------

let taken = 0;
async function take(file) {
  if (!file) return;
  const folder = `/tmp/${++taken}/`, name = folder + file.name.replaceAll('/', '_');  // the game deletes it
  Module.FS.mkdirTree(folder);
  // Six minutes with 96 kHz and 32 bits are less. An hour's recording is too long anyway, and could fill a phone.
  const content = await file.slice(0, 300e6).arrayBuffer().catch(() => 0);  // gone: the game says that it can't be played
  Module.FS.writeFile(name, new Uint8Array(content), {canOwn: true});
  Module.ccall('OnPageFile', null, ['string'], [name]);
}

let chooser;  // one that nobody holds may be gone before the player has chosen
function chooseSound() {
  chooser = Object.assign(document.createElement('input'), {type: 'file', accept: 'audio/*'});
  chooser.onchange = () => take(chooser.files[0]);
  openWanted = () => chooser.click();
}

addEventListener('dragover', event => event.preventDefault());
addEventListener('drop', event => { event.preventDefault(); take(event.dataTransfer.files[0]); });

// --- what only a touch may open: that chooser, and other pages ------------------------------------------------------------

let openWanted;  // by the game, whose own frames may not
const openLink = address => openWanted = () => open(address);

// Safari opens either only in frames that a touch has asked for, and no later than a second after it.
function openFor(end) {
  openWanted?.();
  openWanted = null;
  if (performance.now() < end) requestAnimationFrame(() => openFor(end));
}
for (const touch of ['mouseup', 'touchend']) addEventListener(touch, () => openFor(performance.now() + 500));
addEventListener('pointerdown', () => openWanted = null);  // what came too late for one touch would surprise whoever touches next

// --- the beginning ------------------------------------------------------------------------------------------------------

// The pictures are drawn for 1080 pixels from side to side: finer ones only cost time.
const pixels = Math.min(devicePixelRatio, Math.max(1, 1080 / Math.min(innerWidth, innerHeight)));  // it may be turned
Object.defineProperty(self, 'devicePixelRatio', {get: () => pixels});

var Module = {
  canvas: find('canvas'),
  isOnPhone: matchMedia('(pointer: coarse)').matches,
  begin, leave, showKeys, chooseSound, openLink,
  onAbort: breakDown,
};

function play() {
  const program = load(PROGRAM + '.wasm'), pack = load(PACK);
  Promise.all([program, pack]).catch(sayOutOfReach);
  Module.instantiateWasm = (wishes, receive) => {
    WebAssembly.instantiateStreaming(program, wishes).then(({instance, module}) => receive(instance, module))
      .catch(error => error instanceof WebAssembly.CompileError ? sayTooOld() : sayOutOfReach());
    return {};
  };
  Module.preRun = () => {
    Module.addRunDependency('files');
    Promise.all([unpack(pack), remember()]).then(() => {
      setTimeout(() => Module.isRunning || sayBroken(), 20000);  // with all its files the game begins at once, unless something fails
      Module.removeRunDependency('files');
    }, sayOutOfReach);
  };
  document.body.append(Object.assign(document.createElement('script'), {src: PROGRAM + '.js', onerror: sayOutOfReach}));
}

// worker.js answers for the server. The very first visit begins anew as soon as it does.
async function start() {
  const worker = navigator.serviceWorker;
  if (worker && !worker.controller && !sessionStorage.hasBegunAnew) {
    setTimeout(sayOutOfReach, 20000);
    // Some servers give the page without its last /, from where nothing else is found. And with a # it wouldn't begin anew.
    const end = /(\/|\.html)$/.test(location.pathname) ? '' : '/';
    history.replaceState(null, '', location.pathname + end + location.search);
    const registration = await worker.register('worker.js').catch(sayOutOfReach);
    if (!registration) return;
    while (!registration.active) await new Promise(done => setTimeout(done, 50));
    sessionStorage.hasBegunAnew = 1;
    return location.replace(location.href);  // after a mere reload the way back could lead to this page, as it is now
  }
  // Where scripts may not be compiled, for safety, there is no WebAssembly.
  if (!worker?.controller || !crossOriginIsolated || !self.SharedArrayBuffer || !self.DecompressionStream || !self.WebAssembly)
    return sayTooOld();
  delete sessionStorage.hasBegunAnew;
  // Two at once would write over each other's progress, so this one waits until the other has gone. A page that is on its way out
  // needs a moment for that, and a slow phone for the answer.
  const wait = setTimeout(() => say('The game is open already.', 'TRY AGAIN'), 2000);
  return navigator.locks.request('zarbo', () => {
    clearTimeout(wait);
    find('word').hidden = true;
    find('bar').hidden = false;
    play();
    return new Promise(done => addEventListener('pagehide', done));  // in older Safaris a page that sleeps would go on holding it
  });
}
start().catch(sayTooOld);
