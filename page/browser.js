// The functions of the browser that the game calls. They are declared where they are called, in source/engine/*/Page*.cpp.
addToLibrary({
  // --- numbers, which the browser can format for every language ---

  $numberFormats: {},
  PageWriteNumber__deps: ['$numberFormats', '$stringToNewUTF8'],
  PageWriteNumber: (language, number, leastDigits, mostDigits, isGrouped) => {
    // Keeps only the language, script and country. Browsers reject the rest of names like ca__VALENCIA and
    // fa_IR@numbers=arabext.
    const [name] = UTF8ToString(language).match(/^[a-z]{2,3}(_[A-Z][a-z]{3})?(_[A-Z]{2}|_\d{3})?/) ?? ['en'];
    const key = [name, leastDigits, mostDigits, isGrouped];
    if (!numberFormats[key])
      numberFormats[key] = new Intl.NumberFormat([name.replaceAll('_', '-'), 'en-US'], {  // 'en-US' is the fallback
        numberingSystem: 'latn', useGrouping: !!isGrouped, minimumFractionDigits: leastDigits, maximumFractionDigits: mostDigits,
      });
    // Writes -0.04 as 0, not -0. Intl.NumberFormat has an option for this, but some older browsers reject it.
    const isZero = Math.abs(number) < 0.5 / 10 ** mostDigits;
    return stringToNewUTF8(numberFormats[key].format(isZero ? 0 : number));
  },

  // --- files that are downloaded when the game needs them; Module.later has their addresses ---

  $downloadStates: {},  // state of each download, by file name. 1: running; 2: failed, can be tried again in 3 seconds
  $load: async (address) => {
    const content = new Uint8Array(+address.split('#')[1]), onTheWay = Module['onTheWay'];
    let at = 0;
    if (!onTheWay.files++) onTheWay.bytes = onTheWay.come = 0;
    onTheWay.bytes += content.length;
    try {
      const reply = await fetch(address);  // worker.js aborts it if the server stops sending
      if (!reply.ok) throw reply.status;
      const reader = reply.body.getReader();
      for (let part; !(part = await reader.read()).done; at += part.value.length, onTheWay.come += part.value.length)
        content.set(part.value, at);
      return content;
    } finally {
      onTheWay.come += content.length - at;  // counts a failed file as done, so that the progress reaches 100 %
      --onTheWay.files;
    }
  },
  PageDownloadProgress: () => Module['onTheWay'].files ? Module['onTheWay'].come / Module['onTheWay'].bytes : 1,
  // The number of running downloads: pictures, songs, small sounds. Songs wait for pictures, small sounds for both.
  $runningDownloads: [0, 0, 0],
  $download__deps: ['$load', '$downloadStates', '$runningDownloads'],
  $download: async (name) => {
    const address = Module['later'][name], turn = name.endsWith('.qoi') ? 0 : address.split('#')[1] > 200000 ? 1 : 2;
    downloadStates[name] = 1;
    ++runningDownloads[turn];
    // All files but pictures wait until more important downloads have ended. They wait at least 50 ms, because the game may
    // still ask for pictures in the same frame.
    if (turn > 0)
      do await new Promise(done => setTimeout(done, 50)); while (runningDownloads.slice(0, turn).some(count => count));
    const begun = performance.now();
    try {
      const content = await load(address).catch(error => {
        if (performance.now() - begun > 5000) throw error;
        return load(address);  // tries again: the phone may just have switched networks
      }).finally(() => --runningDownloads[turn]);
      FS.writeFile(name, content, {canOwn: true});
      delete Module['later'][name];
    } catch (error) {
      console.warn(`${name} doesn't come: ${error}`);
      downloadStates[name] = 2;
      await new Promise(done => setTimeout(done, 3000));
    }
    delete downloadStates[name];
  },
  PageFetch__deps: ['$downloadStates', '$download'],
  PageFetch: (file) => {
    const name = UTF8ToString(file), folder = name.slice(0, name.lastIndexOf('/') + 1), later = Module['later'];
    // Downloads all pictures of a folder together, because a singer's next pose may be in another file.
    const wanted = name.endsWith('.qoi') ? Object.keys(later).filter(other => other.startsWith(folder)) : name in later ? [name] : [];
    for (const each of wanted) if (!downloadStates[each]) download(each);
    return downloadStates[name] || +wanted.some(each => downloadStates[each] == 1);
  },

  // --- speakers ---

  PageOpenSpeakers__deps: ['$emscriptenRegisterAudioObject'],
  PageOpenSpeakers: () => {
    if (navigator.audioSession) navigator.audioSession.type = 'playback';  // otherwise silent mode mutes an iPhone
    const speakers = new AudioContext(), {audioWorklet} = speakers, add = audioWorklet.addModule;
    // Looks for the file next to the game's script.
    audioWorklet.addModule = (name) => add.call(audioWorklet, new URL(name, _scriptName));
    const wake = () => speakers.isPaused || speakers.state == 'running' || speakers.resume();
    for (const touch of ['pointerup', 'touchend', 'keydown']) addEventListener(touch, wake, true);
    return emscriptenRegisterAudioObject(speakers);
  },
  PageSpeakersRate: (context) => EmAudio[context].sampleRate,
  PagePauseSpeakers: (context, isPaused) => {
    EmAudio[context].isPaused = isPaused;
    isPaused ? EmAudio[context].suspend() : EmAudio[context].resume();
  },
  // Returns how many seconds pass until a mixed sound is heard. This is exact if the browser tells what is being heard now.
  // In Safari it's only an estimate: the delay of its output is missing, and before version 17.5 its two clocks drift apart.
  PageSpeakersDelay: (context) => {
    const speakers = EmAudio[context], heard = speakers.getOutputTimestamp(), way = speakers.outputLatency || 0;
    const delay = speakers.currentTime - heard.contextTime - (performance.now() - heard.performanceTime) / 1000;
    if (heard.performanceTime && delay > 0)  // false while the speakers are paused
      speakers.delay = delay > way / 2 && delay < 1 ? delay : null;
    return speakers.delay ?? speakers.baseLatency + way;
  },

  // --- films ---

  $films: [null],
  PageOpenFilm__deps: ['$films', '$load'],
  PageOpenFilm: (file) => {
    const name = UTF8ToString(file), address = Module['later'][name], film = document.createElement('video');
    film.muted = film.playsInline = true;
    film.preload = 'auto';
    const content = address ? load(address) : Promise.resolve(FS.readFile(name));
    content.then(content => {
      if (!films.includes(film)) return;  // the film was closed before it was loaded
      film.src = URL.createObjectURL(new Blob([content], {type: 'video/mp4'}));
      film.play().catch(() => 0);  // an iPhone decodes the first frame only when a film is played
      film.onloadeddata = () => film.pause();
    }).catch(() => film.isMissing = true);
    return films.push(film) - 1;
  },
  PageCloseFilm: (number) => {
    const film = films[number];
    films[number] = null;
    URL.revokeObjectURL(film.src);
    film.removeAttribute('src');
    film.load();
  },
  PageFilmLength: (number) => {
    const film = films[number];
    return film.error || film.isMissing || !GLctx ? -1 : film.readyState >= 2 ? film.duration : 0;
  },
  PageFilmWidth: (number) => films[number].videoWidth,
  PageFilmHeight: (number) => films[number].videoHeight,

  // Keeps a film in time with the game. Small differences are corrected by playing a little faster or slower.
  PageFollowFilm: (number, seconds) => {
    const film = films[number], distance = seconds - film.currentTime;
    const stands = seconds == film.asked || seconds >= film.duration;
    film.asked = seconds;
    if (Math.abs(distance) > 0.3 && !film.seeking) film.currentTime = Math.min(seconds, film.duration);
    film.playbackRate = 1 + Math.max(-0.2, Math.min(0.2, distance));
    if (stands != film.paused) stands ? film.pause() : film.play().catch(() => 0);
    return film.readyState >= 2 ? film.currentTime : -1;
  },
  PageShowFilm: (number) => {
    GLctx.texParameteri(GLctx.TEXTURE_2D, GLctx.TEXTURE_MIN_FILTER, GLctx.LINEAR);
    GLctx.texImage2D(GLctx.TEXTURE_2D, 0, GLctx.RGBA, GLctx.RGBA, GLctx.UNSIGNED_BYTE, films[number]);
  },

  // --- the network ---

  PageSend__deps: ['$ccall'],
  PageSend: (transfer, address, options, body, size, mostBytes, mostSeconds) => {
    const end = new AbortController(), wish = {...JSON.parse(UTF8ToString(options)), signal: end.signal, credentials: 'omit', cache: 'no-store'};
    if (size > 0) wish.body = HEAPU8.slice(body, body + size);
    setTimeout(() => end.abort(), mostSeconds * 1000);
    const tell = ([status, type, content]) => {
      const place = ccall('OnPageReply', 'number', ['number', 'number', 'string', 'number'],
                          [transfer, status, type, content.length]);
      if (place) HEAPU8.set(content, place);
    };
    fetch(UTF8ToString(address), wish).then(async reply => {
      const parts = [], reader = reply.body?.getReader();
      let length = 0;
      for (let part; reader && !(part = await reader.read()).done; parts.push(part.value))
        if ((length += part.value.length) > mostBytes || !Module['_IsPageReplyWanted'](transfer)) throw end.abort();
      return [reply.status, reply.headers.get('content-type') || '', new Uint8Array(await new Blob(parts).arrayBuffer())];
    }).catch(() => [0, '', new Uint8Array()]).then(tell);
  },

  // --- the page itself: page.js ---

  PageIsOnPhone: () => Module['isOnPhone'],
  PageBegin: () => Module['begin'](),
  PageShowKeys: (isTyping, isFieldTouched) => Module['showKeys'](!!isTyping, !!isFieldTouched),
  PageChooseSound: () => Module['chooseSound'](),
  PageOpenLink: (address) => Module['openLink'](UTF8ToString(address)),
  PageLeave: () => Module['leave'](),
  PageVibrate: (milliseconds) => navigator.vibrate?.(milliseconds),
});
