// Loads the game, runs it in the page and saves the player's files. The functions that the game calls are in browser.js.
// page/pack copies this script into index.html, after four constants: PROGRAM and PACK are the addresses of the program
// and of the archive with the files for the start, BYTES is the size of both together, and FILM is the address of the film
// that a new player sees first (empty: none).
const find = id => document.getElementById(id);

// --- the loading screen -----------------------------------------------------------------------------------------------

// `action` is the script that the button runs. Without a `button` (its label), there is only the text.
function showMessage(text, button, action = 'location.reload()') {
  Object.assign(find('loading'), {hidden: false}).style.opacity = 1;
  find('bar').hidden = true;
  find('message').hidden = false;
  endOpeningFilm();
  find('message').innerHTML = '<p></p>' + (button ? `<button onclick="${action}">${button}</button>` : '');
  find('message').firstChild.textContent = text;
}

const showLoadingFailed = () => showMessage('The harbour is out of reach just now.', 'TRY AGAIN');
const showCrashed = () => showMessage('Something went wrong here.', 'TRY AGAIN');
const TOO_OLD = find('message').textContent;  // this text is in index.html, for browsers that can't read this script
// Shows that the browser is too old. But if the game is embedded in another site's page, its threads can't share memory
// even in a new browser. In that case the message has a button that opens the game in a new window. The other site may
// block that window or leave it empty, so the button also replaces the message with the game's address, for the player to
// copy.
const showTooOld = () => self == top
  ? showMessage(TOO_OLD)
  : showMessage('Zarbo plays in a window of its own.', 'OPEN',
                'self.open(location); find(`message`).firstChild.textContent = location');

// --- the opening film -------------------------------------------------------------------------------------------------

// On the first visit, the opening film plays while the game is being loaded. The game then goes on with the same video
// player, from the time that the film has reached (PageOpenFilm in browser.js). Returns as soon as the film is shown.
async function showOpeningFilm() {
  document.fonts.load('700 1em Quicksand').catch(() => 0);  // for the words on the film
  const film = find('film').firstChild, content = await (await load(FILM, FILM.split('#')[1])).arrayBuffer();
  received = 0;
  film.src = URL.createObjectURL(new Blob([content], {type: 'video/mp4'}));
  Module.openingFilm = Object.assign(film, {address: FILM, framesInGame: 0});
  film.onended = film.onemptied = endOpeningFilm;
  const start = film.play().then(() => {
    if (film.framesInGame || film.isOver) return;  // the game was faster than the video player
    find('film').hidden = false;
    addEventListener('pointerup', endOpeningFilm, {once: true});
  }, () => Module.openingFilm = null);  // an iPhone that saves power refuses to play it; the game shows it later
  // Loading the game empties the progress bar. So this waits until the film covers the bar, but at most half a second.
  await Promise.race([start, new Promise(done => setTimeout(done, 500))]);
}

// Called when the film is over, skipped or closed, and when the game itself shows it.
function endOpeningFilm() {
  find('film').hidden = true;
  if (Module.openingFilm) Module.openingFilm.isOver = true;
}

// --- the game's files -------------------------------------------------------------------------------------------------

let received = 0;     // bytes, for the progress bar
let otherFiles = [];  // addresses of all files outside the pack

// Starts to download the program, the pack or the opening film, and shows the progress. `size` is the number of bytes at
// which the progress bar is full.
async function load(name, size = BYTES) {
  const reply = await fetch(name);
  const showProgress = part => find('loading').style.setProperty('--loaded', (received += part.length) / size);
  reply.clone().body.pipeTo(new WritableStream({write: showProgress})).catch(() => 0);  // the reply's reader handles errors
  return reply;
}

// The pack begins with a line of JSON. `included` has the name and size of each file in the pack; `separate` has the names
// of all other files, which are only downloaded when needed, with their addresses and sizes: "files/0a1b.ogg#1234".
async function unpack(pack) {
  const {FS} = Module, content = new Uint8Array(await (await pack).arrayBuffer()), end = content.indexOf(10);
  const {included, separate} = JSON.parse(new TextDecoder().decode(content.subarray(0, end)));
  const writeFile = (name, content) => {
    FS.mkdirTree(name.slice(0, name.lastIndexOf('/')));
    FS.writeFile(name, content, {canOwn: true});
  };
  let at = end + 1;
  for (const name in included) writeFile(name, content.subarray(at, at += included[name]));
  // Creates a placeholder for each file that is downloaded later. It contains only zeros, but has the real file's size. The
  // game checks the size of sounds: it downloads small ones as soon as a scene uses them, before they are played.
  for (const name in separate) writeFile(name, new Uint8Array(separate[name].split('#')[1]));
  Module.notLoaded = separate;  // the files still to be downloaded; browser.js keeps this list up to date
  Module.downloads = {running: 0, bytes: 0, received: 0};  // number of running downloads, their total size, bytes received
  otherFiles = Object.values(separate).map(address => address.split('#')[0]);
}

// Downloads all other files, so that the game can be played without a network. Leaves them out if the player has asked the
// browser to save data, or if the last 100 MB are needed for the player's progress.
async function downloadOtherFiles() {
  const {quota, usage} = await navigator.storage?.estimate?.() ?? {};  // older Safaris have no estimate()
  if (navigator.connection?.saveData || quota - usage < 100e6) return;
  const cached = new Set((await (await caches.open('zarbo')).keys()).map(request => request.url));
  for (const name of otherFiles) {
    while (Module.downloads.running) await new Promise(done => setTimeout(done, 500));
    if (!cached.has(new URL(name, location).href)) await (await fetch(name, {priority: 'low'})).arrayBuffer();
  }
  Module.hasAllFiles = true;
}

// Downloads the other files, and after a failure tries again. It waits longer each time: the network may be gone for hours,
// or the server may have a new version without these files.
async function downloadUntilDone() {
  for (let seconds = 10; !await downloadOtherFiles().then(() => true, () => false); seconds += 10)
    await new Promise(done => setTimeout(done, seconds * 1000));
}

// --- the player's progress: a folder that is saved in the browser's database --------------------------------------------

const FOLDER = '/libsdl';
let savedTimes = {};  // when each saved file was last changed, by name

// Returns when each file of the game's folder was last changed, by name.
function readFileTimes() {
  let files;
  Module.IDBFS.getLocalSet({mountpoint: FOLDER}, (error, {entries}) => files = entries);
  return Object.fromEntries(Object.entries(files).map(([name, {timestamp}]) => [name, +timestamp]));
}

const openDatabase = () =>
  new Promise((done, fail) => Module.IDBFS.getDB(FOLDER, (error, database) => error ? fail(error) : done(database)));

// Runs one transaction on the saved files, and commits it at once. Otherwise it could stay open when the browser suspends
// the page, and the next page would have to wait for it.
async function runTransaction(mode, useStore) {
  const {dbs, DB_STORE_NAME} = Module.IDBFS, database = dbs[FOLDER] ?? await openDatabase();
  const transaction = database.transaction(DB_STORE_NAME, mode);
  const result = useStore(transaction.objectStore(DB_STORE_NAME));
  transaction.commit();
  await new Promise((done, fail) => Object.assign(transaction, {oncomplete: done, onabort: () => fail(transaction.error)}));
  return result;
}

async function readSavedFiles() {
  // Waits for each request as well as for the transaction: a large file may arrive after the transaction has ended.
  const resultOf = request => new Promise(done => request.onsuccess = () => done(request.result));
  const readAll = store => Promise.all([store.getAllKeys(), store.getAll()].map(resultOf));
  const [names, files] = await runTransaction('readonly', readAll);
  return names.map((name, i) => [name, files[i]]);
}

async function saveProgress() {
  if (Module.hasEnded) return;
  savedTimes = await runTransaction('readwrite', store => {
    const times = readFileTimes();
    for (const name in times)
      if (times[name] != savedTimes[name]) Module.IDBFS.loadLocalEntry(name, (error, file) => store.put(file, name));
    for (const name in savedTimes) if (!times[name]) store.delete(name);
    return times;
  });
}

// Called whenever the game has written a file. Tries until the browser has saved it. The player only gets a message after
// the fourth failure, because the database may be out of reach for a moment after a phone has slept.
async function saveUntilDone(folder, isReading, done) {
  for (let tries = 1; !await saveProgress().then(() => true, () => false); ++tries) {
    if (tries == 4 && !Module.isRunning) --tries;  // the message has to wait until the game runs and can show it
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
  const timeout = setTimeout(showLoadingFailed, 20000);
  const files = await readSavedFiles();
  if (files.length) endOpeningFilm();  // the player has seen it already
  for (const [name, file] of files) {
    IDBFS.storeLocalEntry(name, file, () => 0);
    savedTimes[name] = +file.timestamp;
  }
  clearTimeout(timeout);
}

// Called when the back button returns to this page, which the browser had suspended. Saves the last changes, unless another
// page has saved newer files since. The page is loaded again afterwards.
async function saveLastChanges() {
  const isUnchanged = ([name, file]) => !file.contents || savedTimes[name] == +file.timestamp;
  Module.hasEnded = !(await readSavedFiles()).every(isUnchanged);
  await saveProgress();
}

addEventListener('pageshow', async event => {
  if (!event.persisted) return;
  // Saves the last changes, unless another tab runs the game by now. In that case the other tab holds the lock, and
  // Promise.race stops waiting after a second.
  const saveIfAlone = () => navigator.locks.request('zarbo', saveLastChanges).catch(() => 0);
  if (Module.isRunning) await Promise.race([saveIfAlone(), new Promise(done => setTimeout(done, 1000))]);
  location.reload();
});

// --- while the game runs ----------------------------------------------------------------------------------------------

// Keeps a phone's screen on until three minutes have passed without a touch. The screen stays on while the page holds a
// wake lock. Each request for a wake lock waits for the previous request: otherwise the page could get two locks, release
// only one of them, and keep the screen on forever.
let wakeLock = Promise.resolve(), screenTimer;
function keepScreenOn() {
  clearTimeout(screenTimer);
  screenTimer = setTimeout(() => wakeLock.then(lock => lock?.release()), 180000);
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

// Tells the game how far notches and the like reach into its picture from each side, in pixels.
function measureNotches() {
  const css = getComputedStyle(find('notches')), pixels = Module.canvas.width / Module.canvas.clientWidth;
  Module._OnPageNotches(...['Left', 'Bottom', 'Right', 'Top'].map(side => parseFloat(css['padding' + side]) * pixels));
}

function pause(isPaused) {
  Module._OnPageHidden(isPaused);
  if (isPaused) saveProgress().catch(() => 0);  // the browser may end a hidden page without another event
}

// Called when the game is about to draw its first frame.
function showGame() {
  Module.isRunning = true;
  document.addEventListener('visibilitychange', () => { pause(document.hidden || !!Module.hasEnded); keepScreenOn(); });
  Module.canvas.addEventListener('webglcontextlost', handleLostGraphics);
  addEventListener('pagehide', event => {
    Module.hasEnded ||= event.persisted;  // persisted: the page is suspended, not closed
    pause(true);
  });
  addEventListener('resize', () => setTimeout(measureNotches));
  measureNotches();
  if (Module.isOnPhone) {
    addEventListener('pointerup', handleFirstTouch, {once: true});
    addEventListener('pointerup', keepScreenOn);
    addEventListener('popstate', goBack);
    // A touch can open the file chooser or full screen, but not both, and the file chooser is more important. So full
    // screen waits for 200 ms, in case the game asks for the file chooser.
    addEventListener('pointerup', () => setTimeout(enterFullScreen, 200));
  }
  find('loading').style.opacity = 0;
  // Hides the loading screen once it has faded out, unless the game has crashed in its first frame.
  setTimeout(() => find('loading').hidden = !Module.hasEnded, 400);
  setTimeout(downloadUntilDone, 3000);
}

// Called at the first touch. Before it, browsers may ignore a new history entry, which goBack needs, and the request to
// keep the player's progress.
function handleFirstTouch() {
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
async function enterFullScreen() {
  if (Module.hasEnded || matchMedia('(display-mode: fullscreen), (display-mode: standalone)').matches) return;
  await document.documentElement.requestFullscreen?.({navigationUI: 'hide'}).catch(() => 0);
  // Keeps the game upright on phones. On a tablet it may turn: the tablet may stand sideways in a keyboard case, and its
  // screen is large enough either way.
  if (Math.min(screen.width, screen.height) < 600) screen.orientation?.lock?.('portrait').catch(() => 0);
}

async function leave() {
  showMessage('Good night.', 'COME BACK');
  await saveProgress().catch(() => 0);
  Module.hasEnded = true;
  // After this step back, the browser calls goBack, which goes back a second time and so leaves the game's page. If the
  // browser has no earlier page, the game's page stays open until the player's next step back closes it.
  history.back();
}

// Called when the page has lost its access to the GPU, and with it all loaded pictures. On phones this may happen while the
// page is in the background. In that case the game restarts without a message when the player comes back.
function handleLostGraphics() {
  pause(true);
  Module.hasEnded = true;
  if (document.hidden) document.addEventListener('visibilitychange', () => location.reload());
  else showCrashed();
}

// Called when the game has crashed. The browser reports an invalid memory access only as an `error` event.
function handleCrash() {
  saveProgress().catch(() => 0);
  Module.hasEnded = true;
  showCrashed();
}
addEventListener('error', ({error}) => error instanceof WebAssembly.RuntimeError && handleCrash());

// Leaves function keys and Cmd shortcuts to the browser, such as F11 for full screen. Otherwise the game would block them.
addEventListener('keydown', event => { if (event.metaKey || /^F\d/.test(event.key)) event.stopPropagation(); }, true);

// --- a phone's keyboard on the screen -----------------------------------------------------------------------------------

const textField = find('text-field');  // invisible; the phone shows its keyboard while it has the focus
const FILLER = '  ';  // keeps the field filled: if it's empty, the delete key causes no event
const typeText = text => Module.ccall('OnPageText', null, ['string'], [text]);
let isKeyboardShown = false, mayShowKeyboard = false, lastText = FILLER;

// Called in each frame. `isTyping`: the player is writing in one of the game's text fields. `isFieldTouched`: a finger is
// on such a field, and lifting it may show the keyboard.
function updateKeyboard(isTyping, isFieldTouched) {
  mayShowKeyboard = Module.isOnPhone && isFieldTouched;
  if (!Module.isOnPhone || isTyping == isKeyboardShown) return;
  isKeyboardShown = isTyping;
  textField.value = lastText = FILLER;
  isKeyboardShown ? textField.focus() : textField.blur();
}

textField.addEventListener('input', () => {  // suggested words may replace earlier letters
  const old = [...lastText], now = [...textField.value];  // whole characters: two emoji may begin with the same code unit
  let same = 0;
  while (same < old.length && now[same] == old[same]) ++same;
  typeText('\b'.repeat(old.length - same) + now.slice(same).join(''));
  lastText = textField.value ||= FILLER;
});
addEventListener('touchend', event => {
  if (!mayShowKeyboard) return;
  // Moves the invisible text field to the touch, because phones keep its place visible above the keyboard.
  textField.style.top = `${event.changedTouches[0].clientY}px`;
  textField.focus();  // an iPhone shows its keyboard only while a touch is being handled
});
textField.addEventListener('keydown', event => {
  event.stopPropagation();
  // An Enter with key code 229 isn't a new line: it only confirms a word, for example when typing Japanese.
  if (event.key == 'Enter' && event.keyCode != 229) typeText('\n');
});

// --- a song of the player's own -----------------------------------------------------------------------------------------

let songCount = 0;
async function addSong(file) {
  if (!file) return;
  // Copies the player's file into memory, to `path`. The game deletes the copy when it no longer needs the song.
  const folder = `/tmp/${++songCount}/`, path = folder + file.name.replaceAll('/', '_');
  Module.FS.mkdirTree(folder);
  // Reads at most 300 MB, enough for six minutes at 96 kHz and 32 bits. An hour's recording is too long for the game
  // anyway, and could fill the phone. If the file has been deleted, the game gets an empty one and reports that it can't be
  // played.
  const content = await file.slice(0, 300e6).arrayBuffer().catch(() => 0);
  Module.FS.writeFile(path, new Uint8Array(content), {canOwn: true});
  Module.ccall('OnPageFile', null, ['string'], [path]);
}

let chooser;  // kept here, or it could be garbage-collected before the player has chosen
function chooseSound() {
  chooser = Object.assign(document.createElement('input'), {type: 'file', accept: 'audio/*'});
  chooser.onchange = () => addSong(chooser.files[0]);
  openRequested = () => chooser.click();
}

addEventListener('dragover', event => event.preventDefault());
addEventListener('drop', event => { event.preventDefault(); addSong(event.dataTransfer.files[0]); });

// --- what only a touch may open: the file chooser, and other pages -------------------------------------------------------

let openRequested;  // opens the file chooser or web page that the game has asked for; only possible after a touch
const openLink = address => openRequested = () => open(address);

// Called after a touch. Opens the file chooser or web page that the game has asked for. The game may ask for it a few
// frames after the touch, so this function checks `openRequested` again in each frame until the time `end`. Safari only
// opens something within a second after a touch, and only from frame callbacks that the touch event has started.
function openRequestedUntil(end) {
  openRequested?.();
  openRequested = null;
  if (performance.now() < end) requestAnimationFrame(() => openRequestedUntil(end));
}
for (const touch of ['mouseup', 'touchend']) addEventListener(touch, () => openRequestedUntil(performance.now() + 500));
// When a new touch begins, drops the game's request to open a file chooser or web page, if it's still waiting. It came too
// late for the previous touch, and the new touch has another purpose.
addEventListener('pointerdown', () => openRequested = null);

// --- the beginning ------------------------------------------------------------------------------------------------------

// Limits the shorter side of the game's picture to 1080 pixels, or in a larger window to the window's size in CSS pixels.
// The textures have no more detail, so more pixels would only cost time.
const pixelRatio = Math.min(devicePixelRatio, Math.max(1, 1080 / Math.min(innerWidth, innerHeight)));
Object.defineProperty(self, 'devicePixelRatio', {get: () => pixelRatio});

var Module = {
  canvas: find('canvas'),
  isOnPhone: matchMedia('(pointer: coarse)').matches,
  showGame, leave, updateKeyboard, chooseSound, openLink, endOpeningFilm,
  onAbort: handleCrash,
};

async function loadGame(isFirstVisit) {
  if (isFirstVisit && FILM) await showOpeningFilm().catch(() => 0);
  const program = load(PROGRAM + '.wasm'), pack = load(PACK);
  Promise.all([program, pack]).catch(showLoadingFailed);
  Module.instantiateWasm = (imports, onLoaded) => {
    WebAssembly.instantiateStreaming(program, imports).then(({instance, module}) => onLoaded(instance, module))
      .catch(error => error instanceof WebAssembly.CompileError ? showTooOld() : showLoadingFailed());
    return {};
  };
  Module.preRun = () => {
    Module.addRunDependency('files');
    Promise.all([unpack(pack), loadProgress()]).then(() => {
      // All files are loaded, so the game should start at once. If it isn't running after 20 seconds, it has failed.
      setTimeout(() => Module.isRunning || showCrashed(), 20000);
      Module.removeRunDependency('files');
    }, showLoadingFailed);
  };
  document.body.append(Object.assign(document.createElement('script'), {src: PROGRAM + '.js', onerror: showLoadingFailed}));
}

// Registers worker.js, which answers requests in place of the server, and then starts the game. On the very first visit the
// page is loaded again as soon as worker.js is active.
async function start() {
  const worker = navigator.serviceWorker, isFirstVisit = sessionStorage.hasBegunAnew;
  if (worker && !worker.controller && !sessionStorage.hasBegunAnew) {
    setTimeout(showLoadingFailed, 20000);
    // Adds a / at the end of the address if it is missing: without it no other file is found. Removes a #, which would keep
    // the page from loading again.
    const slash = /(\/|\.html)$/.test(location.pathname) ? '' : '/';
    history.replaceState(null, '', location.pathname + slash + location.search);
    const registration = await worker.register('worker.js').catch(showLoadingFailed);
    if (!registration) return;
    while (!registration.active) await new Promise(done => setTimeout(done, 50));
    sessionStorage.hasBegunAnew = 1;
    // Uses replace(), because after a reload() the back button could lead to this unfinished page.
    return location.replace(location.href);
  }
  // WebAssembly is missing if the browser's security settings turn it off.
  if (!worker?.controller || !crossOriginIsolated || !self.SharedArrayBuffer || !self.DecompressionStream || !self.WebAssembly)
    return showTooOld();
  delete sessionStorage.hasBegunAnew;
  // Two games at once would overwrite each other's progress, so this one waits until the other has been closed. The message
  // only appears after two seconds, because a page that is closing needs a moment, and so does a slow phone.
  const messageTimer = setTimeout(() => showMessage('The game is open already.', 'TRY AGAIN'), 2000);
  return navigator.locks.request('zarbo', () => {
    clearTimeout(messageTimer);
    find('message').hidden = true;
    find('bar').hidden = false;
    loadGame(isFirstVisit);
    // Holds the lock until the player leaves the page, and then releases it. Older Safaris don't release the lock of a
    // suspended page themselves.
    return new Promise(done => addEventListener('pagehide', done));
  });
}
start().catch(showTooOld);
