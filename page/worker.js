// The service worker. It caches the game, so that it can be played without a network. It also answers requests for the
// game's files in place of the server, because each reply needs two special headers, which few servers can be made to send:
// without them the game's threads can't share memory. page/pack writes two constants before this script: PAGE is the text
// of index.html, FILES lists the names of the game's files. So each version of the game has its own version of this script.

const TIMEOUT = 20;  // a download is aborted after this many seconds without a byte
const TYPES = {html: 'text/html', js: 'text/javascript', wasm: 'application/wasm'};
const CACHE = caches.open('zarbo');  // a promise
const savesInProgress = new Map();   // for each file name, a promise that resolves when the file has been cached
// For how long this script has run. A clock would also count the time in which the phone slept or the script was suspended.
let secondsRun = 0;
setInterval(() => ++secondsRun, 1000);
// The value of `secondsRun` when any download last received a byte. On a slow connection, a download may receive nothing
// for a long time while others go on. It must not be aborted for that.
let lastByteTime = 0;

const makeResponse = (content, name) => new Response(content, {headers: {
  'Content-Type': TYPES[name.split('.').pop()] || 'application/octet-stream',
  'Cross-Origin-Opener-Policy': 'same-origin', 'Cross-Origin-Embedder-Policy': 'require-corp',
}});

// Downloads a file and unpacks it. All files are gzipped, even if that doesn't make them smaller, because unpacking finds
// out whether a file is incomplete or wrong.
async function load(name) {
  const controller = new AbortController(), startTime = secondsRun;
  const watch = setInterval(() => secondsRun > Math.max(startTime, lastByteTime) + TIMEOUT && controller.abort(), 1000);
  controller.signal.onabort = () => clearInterval(watch);
  const reply = await fetch(name + '.bin', {cache: 'no-store', signal: controller.signal});
  // If a file is missing, the server has another version of the game. Removes this service worker, so that the next visit
  // loads that version.
  if (reply.status == 404) registration.unregister();
  if (reply.status != 200) throw new Error(`${name}: the server returned status ${reply.status}`);
  const noteTime = new TransformStream({
    transform: (part, output) => { lastByteTime = secondsRun; output.enqueue(part); },
    flush: () => clearInterval(watch),
  });
  return makeResponse(reply.body.pipeThrough(noteTime).pipeThrough(new DecompressionStream('gzip')), name);
}

// Returns the reply to a request at once, and writes a copy of it to the cache meanwhile.
function loadAndSave(name) {
  const reply = load(name);
  const save = async copy => (await CACHE).put(name, copy);
  savesInProgress.set(name, reply.then(reply => save(reply.clone()))
    .catch(() => 0)  // if the phone is full, the game goes on without the cache
    .finally(() => savesInProgress.delete(name)));
  return reply;
}

async function answer(name) {
  await savesInProgress.get(name);
  return await (await CACHE).match(name) || loadAndSave(name);
}

// The first visit caches files as the page asks for them. A new version is downloaded completely while the old one is used.
async function install() {
  const cache = await CACHE;
  if (registration.active)
    for (const name of FILES) if (!await cache.match(name)) await cache.put(name, await load(name));
}

// Deletes the files of the old version, which no page uses any more.
async function activate() {
  const cache = await CACHE;
  for (const request of await cache.keys()) if (!FILES.includes(nameOf(request))) await cache.delete(request);
}

const nameOf = request => request.url.replace(registration.scope, '').replace(/[?#].*/, '') || 'index.html';

addEventListener('install', event => event.waitUntil(install()));
addEventListener('activate', event => event.waitUntil(activate()));
addEventListener('fetch', event => {
  const name = nameOf(event.request);
  if (name == 'index.html') event.respondWith(makeResponse(PAGE, name));
  else if (FILES.includes(name)) event.respondWith(answer(name));
});
