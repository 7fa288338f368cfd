// Loads the game, runs it in the page and saves the player's files. The functions that the game calls are in browser.js.
// page/pack copies this script into index.html and adds three constants before it: the addresses of the program (PROGRAM)
// and of the archive with its first files (PACK), and the size of both together (BYTES).
const find = id => document.getElementById(id);

// --- the loading screen -----------------------------------------------------------------------------------------------

function say(text, button, press = 'location.reload()') {
  Object.assign(find('arrival'), {hidden: false}).style.opacity = 1;
  find('bar').hidden = true;
  find('word').hidden = false;
  find('word').innerHTML = '<p></p>' + (button ? `<button onclick="${press}">${button}</button>` : '');
  find('word').firstChild.textContent = text;
}

const sayOutOfReach = () => say('The harbour is out of reach just now.', 'TRY AGAIN');
const sayBroken = () => say('Something went wrong here.', 'TRY AGAIN');
const TOO_OLD = find('word').textContent;  // this text is in index.html, for browsers that can't read this script
// Says that the browser is too old. But if the game is embedded in another site's page, its threads can't share memory even
// in a new browser. In that case the message has a button that opens the game in a new window. The other site may block that
// window or leave it empty, so the button also replaces the message with the game's address, for the player to copy.
const sayTooOld = () => self == top
  ? say(TOO_OLD)
  : say('Zarbo plays in a window of its own.', 'OPEN', 'self.open(location); find(`word`).firstChild.textContent = location');

// --- the game's files -------------------------------------------------------------------------------------------------

let come = 0, rest = [];
async function load(name) {
  const reply = await fetch(name);
  const show = new WritableStream({write: part => find('arrival').style.setProperty('--come', (come += part.length) / BYTES)});
  reply.clone().body.pipeTo(show).catch(() => 0);  // errors are handled where the reply is read
  return reply;
}

// The pack begins with a line of JSON: `here` lists the files in it, `later` those that are only downloaded when needed.
async function unpack(pack) {
  const {FS} = Module, content = new Uint8Array(await (await pack).arrayBuffer()), end = content.indexOf(10);
  const {here, later} = JSON.parse(new TextDecoder().decode(content.subarray(0, end)));
  const place = (name, content) => {
    FS.mkdirTree(name.slice(0, name.lastIndexOf('/')));
    FS.writeFile(name, content, {canOwn: true});
  };
  let at = end + 1;
  for (const name in here) place(name, content.subarray(at, at += here[name]));
  // Creates a placeholder for each file that is downloaded later. It contains only zeros, but has the real file's size. The
  // game checks the size of sounds: it downloads small ones as soon as a scene uses them, before they are played.
  for (const name in later) place(name, new Uint8Array(later[name].split('#')[1]));
  Module.later = later;
  Module.onTheWay = {files: 0, bytes: 0, come: 0};  // running downloads: their number, total size, and bytes received
  rest = Object.values(later).map(address => address.split('#')[0]);
}

// Downloads all other files. After that the game can be played without a network.
async function downloadTheRest() {
  const {quota, usage} = await navigator.storage?.estimate?.() ?? {};  // older Safaris have no estimate()
  if (navigator.connection?.saveData || quota - usage < 100e6) return;  // keeps 100 MB free for the player's progress
  const cached = new Set((await (await caches.open('zarbo')).keys()).map(request => request.url));
  for (const name of rest) {
    while (Module.onTheWay.files) await new Promise(done => setTimeout(done, 500));
    if (!cached.has(new URL(name, location).href)) await (await fetch(name, {priority: 'low'})).arrayBuffer();
  }
  Module.hasAll = true;
}

// Downloads the other files, and after a failure tries again. It waits longer each time: the network may be gone for hours,
// or the server may have a new version without these files.
async function downloadUntilDone() {
  for (let seconds = 10; !await downloadTheRest().then(() => true, () => false); seconds += 10)
    await new Promise(done => setTimeout(done, seconds * 1000));
}

// --- the player's progress: a folder that is saved in the browser's database --------------------------------------------

const FOLDER = '/libsdl';
let savedTimes = {};  // the saved files, with the times when they were written

function filesNow() {
  let files;
  Module.IDBFS.getLocalSet({mountpoint: FOLDER}, (error, {entries}) => files = entries);
  return Object.fromEntries(Object.entries(files).map(([name, {timestamp}]) => [name, +timestamp]));
}

const openStore = () =>
  new Promise((done, fail) => Module.IDBFS.getDB(FOLDER, (error, store) => error ? fail(error) : done(store)));

// Runs one transaction on the saved files, and commits it at once. Otherwise it could stay open when the browser suspends
// the page, and the next page would have to wait for it.
async function ask(mode, tell) {
  const {dbs, DB_STORE_NAME} = Module.IDBFS, order = (dbs[FOLDER] ?? await openStore()).transaction(DB_STORE_NAME, mode);
  const answer = tell(order.objectStore(DB_STORE_NAME));
  order.commit();
  await new Promise((done, fail) => Object.assign(order, {oncomplete: done, onabort: () => fail(order.error)}));
  return answer;
}

async function readSaved() {
  // Waits for each request as well as for the transaction: a large file may arrive after the transaction has ended.
  const answer = wish => new Promise(done => wish.onsuccess = () => done(wish.result));
  const [names, files] = await ask('readonly', store => Promise.all([store.getAllKeys(), store.getAll()].map(answer)));
  return names.map((name, i) => [name, files[i]]);
}

async function saveProgress() {
  if (Module.hasEnded) return;
  savedTimes = await ask('readwrite', store => {
    const files = filesNow();
    for (const name in files)
      if (files[name] != savedTimes[name]) Module.IDBFS.loadLocalEntry(name, (error, file) => store.put(file, name));
    for (const name in savedTimes) if (!files[name]) store.delete(name);
    return files;
  });
}

// Called whenever the game has written a file. Tries until the browser has saved it. The player only gets a message after
// the fourth failure, because the database may be out of reach for a moment after a phone has slept.
async function saveUntilDone(folder, isReading, done) {
  for (let tries = 1; !await saveProgress().then(() => true, () => false); ++tries) {
    if (tries == 4 && !Module.isRunning) --tries;  // tries again, because the game can't show the message yet
    if (tries == 4) Module._OnPageNotSaved();
    Module.IDBFS.quit();
    await new Promise(done => setTimeout(done, (tries - 1) * 1000));
  }
  done();
}

async function loadProgress() {
  const {FS, IDBFS} = Module;
  IDBFS.syncfs = saveUntilDone;
  FS.mkdirTree(FOLDER);
  FS.mount(IDBFS, {autoPersist: true}, FOLDER);
  const silence = setTimeout(sayOutOfReach, 20000);
  for (const [name, file] of await readSaved()) {
    IDBFS.storeLocalEntry(name, file, () => 0);
    savedTimes[name] = +file.timestamp;
  }
  clearTimeout(silence);
}

// Called when the back button returns to this page and the browser wakes it up. Saves the last changes, unless another page
// has saved newer files since. Either way the game then starts again.
async function saveTheRest() {
  const isAsLeft = ([name, file]) => !file.contents || savedTimes[name] == +file.timestamp;
  Module.hasEnded = !(await readSaved()).every(isAsLeft);
  await saveProgress();
}

addEventListener('pageshow', async event => {
  if (!event.persisted) return;
  // Saves nothing while the game runs in another tab, because that tab holds the lock.
  const saveAlone = () => navigator.locks.request('zarbo', saveTheRest).catch(() => 0);
  if (Module.isRunning) await Promise.race([saveAlone(), new Promise(done => setTimeout(done, 1000))]);
  location.reload();
});

// --- while it is played -----------------------------------------------------------------------------------------------

// Keeps a phone's screen on until three minutes have passed without a touch. The screen stays on while the page holds a wake
// lock. Each request for a wake lock waits for the previous request: otherwise the page could get two locks, release only
// one of them, and keep the screen on forever.
let wakeLock = Promise.resolve(), timer;
function stayAwake() {
  clearTimeout(timer);
  timer = setTimeout(() => wakeLock.then(lock => lock?.release()), 180000);
  wakeLock = wakeLock.then(lock => {
    if (document.hidden || lock?.released === false) return lock;
    return navigator.wakeLock?.request('screen').catch(() => null);
  });
}

// Ignores the mouse press that browsers send after a touch, to the same place. Otherwise a touch that closes an
// advertisement would also press the game's button beneath it.
let isTouch;
addEventListener('pointerdown', event => isTouch = event.pointerType == 'touch', true);
addEventListener('mousedown', event => isTouch && event.target == Module.canvas && event.stopPropagation(), true);

function measureNotches() {
  const css = getComputedStyle(find('notches')), pixels = Module.canvas.width / Module.canvas.clientWidth;
  Module._OnPageNotches(...['Left', 'Bottom', 'Right', 'Top'].map(side => parseFloat(css['padding' + side]) * pixels));
}

function pause(isPaused) {
  Module._OnPageHidden(isPaused);
  if (isPaused) saveProgress().catch(() => 0);  // the browser may end a hidden page without another event
}

function begin() {
  Module.isRunning = true;
  document.addEventListener('visibilitychange', () => { pause(document.hidden || !!Module.hasEnded); stayAwake(); });
  Module.canvas.addEventListener('webglcontextlost', breakOff);
  addEventListener('pagehide', event => {
    Module.hasEnded ||= event.persisted;  // persisted: the page is suspended, not closed
    pause(true);
  });
  addEventListener('resize', () => setTimeout(measureNotches));
  measureNotches();
  if (Module.isOnPhone) {
    addEventListener('pointerup', arrive, {once: true});
    addEventListener('pointerup', stayAwake);
    addEventListener('popstate', goBack);
    // A touch can open the file chooser or full screen, but not both, and the file chooser is more important. So full screen
    // waits for 200 ms, in case the game asks for the file chooser.
    addEventListener('pointerup', () => setTimeout(fillScreen, 200));
  }
  find('arrival').style.opacity = 0;
  // Hides the loading screen, unless the very first frame has crashed.
  setTimeout(() => find('arrival').hidden = !Module.hasEnded, 400);
  setTimeout(downloadUntilDone, 3000);
}

// Called at the first touch, because browsers don't allow these calls earlier.
function arrive() {
  if (!history.state) history.pushState('ahead', '');
  navigator.storage?.persist?.();
}

// Makes the browser's back button lead back through the game's screens. For this the page adds one entry to the browser's
// history, and moves forward to it again after each step back. Adding a new entry each time wouldn't work: browsers skip
// entries that no touch has caused, so the player would leave the game.
function goBack() {
  if (history.state) return;  // this step was made by history.forward() below, not by the player
  if (Module.hasEnded) return history.back();
  history.forward();
  Module._OnPageBack();
}

// Switches to full-screen mode. Called after each touch, because a phone's swipe gestures may end that mode.
async function fillScreen() {
  if (Module.hasEnded || matchMedia('(display-mode: fullscreen), (display-mode: standalone)').matches) return;
  await document.documentElement.requestFullscreen?.({navigationUI: 'hide'}).catch(() => 0);
  // Keeps the game upright on phones. On a tablet it may turn: the tablet may stand sideways in a keyboard case, and its
  // screen is large enough either way.
  if (Math.min(screen.width, screen.height) < 600) screen.orientation?.lock?.('portrait').catch(() => 0);
}

async function leave() {
  say('Good night.', 'COME BACK');
  await saveProgress().catch(() => 0);
  Module.hasEnded = true;
  // After this step back, the browser calls goBack, which goes back a second time and so leaves the game's page. If the
  // browser has no earlier page, the game's page stays open until the player's next step back closes it.
  history.back();
}

// Called when the page has lost its access to the graphics chip, and with it all loaded pictures. On phones this may happen
// while the page is in the background. In that case the game restarts without a message when the player comes back.
function breakOff() {
  pause(true);
  Module.hasEnded = true;
  if (document.hidden) document.addEventListener('visibilitychange', () => location.reload());
  else sayBroken();
}

// Called when the game has crashed. The browser reports an invalid memory access only as an `error` event.
function breakDown() {
  saveProgress().catch(() => 0);
  Module.hasEnded = true;
  sayBroken();
}
addEventListener('error', ({error}) => error instanceof WebAssembly.RuntimeError && breakDown());

// Leaves function keys and Cmd shortcuts to the browser, such as F11 for full screen. Otherwise the game would block them.
addEventListener('keydown', event => { if (event.metaKey || /^F\d/.test(event.key)) event.stopPropagation(); }, true);

// --- a phone's keyboard on the screen -----------------------------------------------------------------------------------

const keys = find('keys'), FILL = '  ';  // keeps the field filled: if it's empty, the delete key causes no event
const type = text => Module.ccall('OnPageText', null, ['string'], [text]);
let areShown = false, mayFollow = false, before = FILL;

function showKeys(isTyping, isFieldTouched) {
  mayFollow = Module.isOnPhone && isFieldTouched;
  if (!Module.isOnPhone || isTyping == areShown) return;
  areShown = isTyping;
  keys.value = before = FILL;
  areShown ? keys.focus() : keys.blur();
}

keys.addEventListener('input', () => {  // suggested words may replace earlier letters
  const old = [...before], now = [...keys.value];  // whole characters: two emoji may begin with the same code unit
  let same = 0;
  while (same < old.length && now[same] == old[same]) ++same;
  type('\b'.repeat(old.length - same) + now.slice(same).join(''));
  before = keys.value ||= FILL;
});
addEventListener('touchend', event => {
  if (!mayFollow) return;
  // Moves the invisible text field to the touch, because phones keep its place visible above the keyboard.
  keys.style.top = `${event.changedTouches[0].clientY}px`;
  keys.focus();  // an iPhone shows its keyboard only while a touch is being handled
});
keys.addEventListener('keydown', event => {
  event.stopPropagation();
  if (event.key == 'Enter' && event.keyCode != 229) type('\n');  // 229: Enter only confirms a word, as in Japanese
});

// --- a song of the player's own -----------------------------------------------------------------------------------------

let taken = 0;
async function take(file) {
  if (!file) return;
  // Copies the player's file into memory, to the path `name`. The game deletes the copy when it no longer needs the song.
  const folder = `/tmp/${++taken}/`, name = folder + file.name.replaceAll('/', '_');
  Module.FS.mkdirTree(folder);
  // Reads at most 300 MB, enough for six minutes at 96 kHz and 32 bits. An hour's recording is too long for the game anyway,
  // and could fill the phone. If the file has been deleted, the game gets an empty one and reports that it can't be played.
  const content = await file.slice(0, 300e6).arrayBuffer().catch(() => 0);
  Module.FS.writeFile(name, new Uint8Array(content), {canOwn: true});
  Module.ccall('OnPageFile', null, ['string'], [name]);
}

let chooser;  // kept here, or it could be garbage-collected before the player has chosen
function chooseSound() {
  chooser = Object.assign(document.createElement('input'), {type: 'file', accept: 'audio/*'});
  chooser.onchange = () => take(chooser.files[0]);
  openWanted = () => chooser.click();
}

addEventListener('dragover', event => event.preventDefault());
addEventListener('drop', event => { event.preventDefault(); take(event.dataTransfer.files[0]); });

// --- what only a touch may open: the file chooser, and other pages --------------------------------------------------------

let openWanted;  // opens the file chooser or web page that the game has asked for; browsers only allow this after a touch
const openLink = address => openWanted = () => open(address);

// Called after a touch. Opens the file chooser or web page that the game has asked for. The game may ask for it a few frames
// after the touch, so this function checks `openWanted` again in each frame until the time `end`. Safari only opens
// something within a second after a touch, and only from frame callbacks that the touch event has started.
function openFor(end) {
  openWanted?.();
  openWanted = null;
  if (performance.now() < end) requestAnimationFrame(() => openFor(end));
}
for (const touch of ['mouseup', 'touchend']) addEventListener(touch, () => openFor(performance.now() + 500));
// Drops the game's request for a file chooser or web page if it came too long after the previous touch. Otherwise this new
// touch, which has another purpose, would open it.
addEventListener('pointerdown', () => openWanted = null);

// --- the beginning ------------------------------------------------------------------------------------------------------

// Limits the shorter side of the game's picture to 1080 pixels. The textures have no more detail, so more pixels would only
// cost time.
const pixels = Math.min(devicePixelRatio, Math.max(1, 1080 / Math.min(innerWidth, innerHeight)));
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
    Promise.all([unpack(pack), loadProgress()]).then(() => {
      // All files are loaded, so the game should start at once. If it isn't running after 20 seconds, it has failed.
      setTimeout(() => Module.isRunning || sayBroken(), 20000);
      Module.removeRunDependency('files');
    }, sayOutOfReach);
  };
  document.body.append(Object.assign(document.createElement('script'), {src: PROGRAM + '.js', onerror: sayOutOfReach}));
}

// Registers worker.js, which answers all requests in place of the server, and then starts the game. On the very first visit
// the page is loaded again as soon as worker.js is active.
async function start() {
  const worker = navigator.serviceWorker;
  if (worker && !worker.controller && !sessionStorage.hasBegunAnew) {
    setTimeout(sayOutOfReach, 20000);
    // Adds a / at the end of the address if it is missing: without it no other file is found. Removes a #, which would keep
    // the page from loading again.
    const end = /(\/|\.html)$/.test(location.pathname) ? '' : '/';
    history.replaceState(null, '', location.pathname + end + location.search);
    const registration = await worker.register('worker.js').catch(sayOutOfReach);
    if (!registration) return;
    while (!registration.active) await new Promise(done => setTimeout(done, 50));
    sessionStorage.hasBegunAnew = 1;
    // Uses replace(), because after a reload() the back button could lead to this unfinished page.
    return location.replace(location.href);
  }
  // WebAssembly is missing if the browser's security settings turn it off.
  if (!worker?.controller || !crossOriginIsolated || !self.SharedArrayBuffer || !self.DecompressionStream || !self.WebAssembly)
    return sayTooOld();
  delete sessionStorage.hasBegunAnew;
  // Two games at once would overwrite each other's progress, so this one waits until the other has been closed. The message
  // only appears after two seconds, because a page that is closing needs a moment, and so does a slow phone.
  const wait = setTimeout(() => say('The game is open already.', 'TRY AGAIN'), 2000);
  return navigator.locks.request('zarbo', () => {
    clearTimeout(wait);
    find('word').hidden = true;
    find('bar').hidden = false;
    play();
    // Holds the lock until the player leaves the page, and then releases it. Older Safaris don't release the lock of a
    // suspended page themselves.
    return new Promise(done => addEventListener('pagehide', done));
  });
}
start().catch(sayTooOld);
