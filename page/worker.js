// Keeps the game, so that it plays without a network, and answers for the server: the game's threads may share memory only if
// each answer says so, and few servers can be told to. page/pack writes before this what the page consists of: PAGE is its text,
// FILES are all others. So each version of this script brings one whole version of the game.

const PATIENCE = 20;  // seconds without a byte: the server has gone
const TYPES = {html: 'text/html', js: 'text/javascript', wasm: 'application/wasm'};
const OPEN = caches.open('zarbo'), coming = new Map();
let awake = 0;  // seconds; any clock would also count those in which the phone slept, or showed another app and let this one rest
setInterval(() => ++awake, 1000);
let heard = 0;  // when the latest byte came, of whatever: on a slow line some files wait long for their turn

const answerWith = (content, name) => new Response(content, {headers: {
  'Content-Type': TYPES[name.split('.').pop()] || 'application/octet-stream',
  'Cross-Origin-Opener-Policy': 'same-origin', 'Cross-Origin-Embedder-Policy': 'require-corp',
}});

// All are packed, also those that don't get smaller by it: what was cut short, or is no file of ours, can't be unpacked.
async function load(name) {
  const end = new AbortController(), begun = awake;
  const watch = setInterval(() => awake > Math.max(begun, heard) + PATIENCE && end.abort(), 1000);
  end.signal.onabort = () => clearInterval(watch);
  const reply = await fetch(name + '.bin', {cache: 'no-store', signal: end.signal});
  if (reply.status == 404) registration.unregister();  // the server has another version: the next visit brings it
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
    .catch(() => 0)  // on a full phone it plays on, with a network
    .finally(() => coming.delete(name)));
  return reply;
}

async function answer(name) {
  await coming.get(name);
  return await (await OPEN).match(name) || bring(name);
}

// The first visit keeps what it asks for. A new version comes whole while the old one is still played.
async function install() {
  const kept = await OPEN;
  if (registration.active)
    for (const name of FILES) if (!await kept.match(name)) await kept.put(name, await load(name));
}

// Nobody plays the old version any more.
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
