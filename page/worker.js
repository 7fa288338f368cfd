// Keeps the game, so that it plays without a network, and answers for the server: the game's threads may share memory only if
// each answer says so, and few servers can be told to.
importScripts('files.js');

const OPEN = caches.open('zarbo'), coming = new Map();
const TYPES = {js: 'text/javascript', wasm: 'application/wasm'};
const ALONE = {'Cross-Origin-Opener-Policy': 'same-origin', 'Cross-Origin-Embedder-Policy': 'require-corp'};

const nameOf = url => url.startsWith(registration.scope) ? url.slice(registration.scope.length).split(/[?#]/)[0] || 'index.html' : null;
const hasSum = name => name.startsWith('files/');  // of its content, in its name: it never changes

async function load(name) {
  const isPacked = hasSum(name) && PACKED.test(name);
  const reply = await fetch(isPacked ? name + '.packed' : name, {cache: hasSum(name) ? 'default' : 'no-cache'});
  if (reply.status != 200) throw new Error(`${name}: the server answers ${reply.status}`);
  const type = TYPES[name.split('.').pop()] || reply.headers.get('Content-Type') || 'application/octet-stream';
  const content = isPacked ? reply.body.pipeThrough(new DecompressionStream('gzip')) : reply.body;
  return new Response(content, {headers: {...ALONE, 'Content-Type': type}});
}

function bring(name) {
  const reply = load(name);
  const keep = async (copy) => (await OPEN).put(name, copy);
  coming.set(name, reply.then(reply => keep(reply.clone()))
    .catch(() => 0)  // on a full phone it plays on, with a network
    .finally(() => coming.delete(name)));
  return reply;
}

async function answer(name) {
  await coming.get(name);
  return await (await OPEN).match(name) || bring(name);
}

// The first visit keeps what it asks for. A new version comes whole while the old one is still played; the files that lead to
// it come last, and all at once.
async function install() {
  const kept = await OPEN;
  if (await kept.match('index.html'))
    for (const name of FILES) if (!await kept.match(name)) await kept.put(name, await load(name));
  const replies = await Promise.all(PAGE.map(load));
  await Promise.all(PAGE.map((name, i) => kept.put(name, replies[i])));
}

// Nobody plays the old version any more.
async function activate() {
  const kept = await OPEN;
  for (const {url} of await kept.keys()) if (![...PAGE, ...FILES].includes(nameOf(url))) await kept.delete(url);
}

self.addEventListener('install', event => event.waitUntil(install()));
self.addEventListener('activate', event => event.waitUntil(activate()));
self.addEventListener('fetch', event => {
  const name = nameOf(event.request.url);
  if (event.request.method == 'GET' && name && (PAGE.includes(name) || hasSum(name))) event.respondWith(answer(name));
});
