// The service worker. It caches the game, so that it can be played without a network. It also answers all requests in place
// of the server, because each reply needs two special headers, which few servers can be made to send: without them the
// game's threads can't share memory. page/pack writes two constants before this script: PAGE is the text of index.html,
// FILES lists all other files. So each version of the game has its own version of this script.

const PATIENCE = 20;  // a download is aborted after this many seconds without a byte
const TYPES = {html: 'text/html', js: 'text/javascript', wasm: 'application/wasm'};
const OPEN = caches.open('zarbo'), coming = new Map();
// Seconds that this script has run. A clock would also count the time in which the phone slept or the script was suspended.
let awake = 0;
setInterval(() => ++awake, 1000);
// The time when any download last received a byte, in seconds like `awake`. On a slow connection, a download may receive
// nothing for a long time while others go on. It must not be aborted for that.
let heard = 0;

const answerWith = (content, name) => new Response(content, {headers: {
  'Content-Type': TYPES[name.split('.').pop()] || 'application/octet-stream',
  'Cross-Origin-Opener-Policy': 'same-origin', 'Cross-Origin-Embedder-Policy': 'require-corp',
}});

// Downloads a file and unpacks it. All files are gzipped, even if that doesn't make them smaller, because unpacking finds
// out whether a file is incomplete or wrong.
async function load(name) {
  const end = new AbortController(), begun = awake;
  const watch = setInterval(() => awake > Math.max(begun, heard) + PATIENCE && end.abort(), 1000);
  end.signal.onabort = () => clearInterval(watch);
  const reply = await fetch(name + '.bin', {cache: 'no-store', signal: end.signal});
  // If a file is missing, the server has another version of the game. Removes this service worker, so that the next visit
  // loads that version.
  if (reply.status == 404) registration.unregister();
  if (reply.status != 200) throw new Error(`${name}: the server answers ${reply.status}`);
  const ear = new TransformStream({
    transform: (part, out) => { heard = awake; out.enqueue(part); },
    flush: () => clearInterval(watch),
  });
  return answerWith(reply.body.pipeThrough(ear).pipeThrough(new DecompressionStream('gzip')), name);
}

function bring(name) {
  const reply = load(name);
  const keep = async copy => (await OPEN).put(name, copy);
  coming.set(name, reply.then(reply => keep(reply.clone()))
    .catch(() => 0)  // if the phone is full, the game goes on without the cache
    .finally(() => coming.delete(name)));
  return reply;
}

async function answer(name) {
  await coming.get(name);
  return await (await OPEN).match(name) || bring(name);
}

// The first visit caches files as the page asks for them. A new version is downloaded completely while the old one is used.
async function install() {
  const kept = await OPEN;
  if (registration.active)
    for (const name of FILES) if (!await kept.match(name)) await kept.put(name, await load(name));
}

// Deletes the files of the old version, which no page uses any more.
async function activate() {
  const kept = await OPEN;
  for (const request of await kept.keys()) if (!FILES.includes(nameOf(request))) await kept.delete(request);
}

const nameOf = request => request.url.replace(registration.scope, '').replace(/[?#].*/, '') || 'index.html';

addEventListener('install', event => event.waitUntil(install()));
addEventListener('activate', event => event.waitUntil(activate()));
addEventListener('fetch', event => {
  const name = nameOf(event.request);
  if (name == 'index.html') event.respondWith(answerWith(PAGE, name));
  else if (FILES.includes(name)) event.respondWith(answer(name));
});
