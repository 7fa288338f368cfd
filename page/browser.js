// The functions of the browser that the game calls. They are declared where they are called, in source/engine/*/Page*.cpp.
addToLibrary({
  // --- numbers, which the browser can format for every language ---

  $numberFormats: {},
  PageWriteNumber__deps: ['$numberFormats', '$stringToNewUTF8'],
  PageWriteNumber: (language, number, leastDigits, mostDigits, isGrouped) => {
    // Keeps only the language, script and country. Browsers reject the rest of names like ca__VALENCIA and
    // fa_IR@numbers=arabext.
    const [locale] = UTF8ToString(language).match(/^[a-z]{2,3}(_[A-Z][a-z]{3})?(_[A-Z]{2}|_\d{3})?/) ?? ['en'];
    const key = [locale, leastDigits, mostDigits, isGrouped];
    if (!numberFormats[key])
      numberFormats[key] = new Intl.NumberFormat([locale.replaceAll('_', '-'), 'en-US'], {  // 'en-US' is the fallback
        numberingSystem: 'latn', useGrouping: !!isGrouped,
        minimumFractionDigits: leastDigits, maximumFractionDigits: mostDigits,
      });
    // Writes -0.04 as 0, not -0. Intl.NumberFormat has an option for this, but some older browsers reject it.
    const isZero = Math.abs(number) < 0.5 / 10 ** mostDigits;
    return stringToNewUTF8(numberFormats[key].format(isZero ? 0 : number));
  },

  // --- files that are downloaded when the game needs them; Module.notLoaded has their addresses ---

  $downloadStates: {},  // by file name. 1: the download is running; 2: it has failed, and can be tried again in 3 seconds
  // `address` also has the size of the file in bytes: "files/0a1b.ogg#1234".
  $loadFile: async (address) => {
    const content = new Uint8Array(+address.split('#')[1]), downloads = Module['downloads'];
    let received = 0;
    if (!downloads.running++) downloads.bytes = downloads.received = 0;
    downloads.bytes += content.length;
    try {
      const reply = await fetch(address);  // worker.js aborts it if the server stops sending
      if (!reply.ok) throw reply.status;
      const reader = reply.body.getReader();
      for (let part; !(part = await reader.read()).done; received += part.value.length) {
        content.set(part.value, received);
        downloads.received += part.value.length;
      }
      return content;
    } finally {
      downloads.received += content.length - received;  // counts a failed file as done, so that the progress reaches 100 %
      --downloads.running;
    }
  },
  PageDownloadProgress: () => Module['downloads'].running ? Module['downloads'].received / Module['downloads'].bytes : 1,
  // How many downloads run or wait: of pictures, of large sounds, of small sounds. Each kind waits for those before it.
  $runningDownloads: [0, 0, 0],
  $download__deps: ['$loadFile', '$downloadStates', '$runningDownloads'],
  $download: async (name) => {
    const address = Module['notLoaded'][name];
    const priority = name.endsWith('.qoi') ? 0 : address.split('#')[1] > 200000 ? 1 : 2;  // index of runningDownloads
    downloadStates[name] = 1;
    ++runningDownloads[priority];
    // All files but pictures wait until more important downloads have ended. They wait at least 50 ms, because the game may
    // still ask for pictures in the same frame.
    if (priority > 0)
      do await new Promise(done => setTimeout(done, 50)); while (runningDownloads.slice(0, priority).some(count => count));
    const startTime = performance.now();
    try {
      const content = await loadFile(address).catch(error => {
        if (performance.now() - startTime > 5000) throw error;
        return loadFile(address);  // tries again: the phone may just have switched networks
      }).finally(() => --runningDownloads[priority]);
      FS.writeFile(name, content, {canOwn: true});
      delete Module['notLoaded'][name];
    } catch (error) {
      console.warn(`${name} can't be downloaded: ${error}`);
      downloadStates[name] = 2;
      await new Promise(done => setTimeout(done, 3000));
    }
    delete downloadStates[name];
  },
  PageFetch__deps: ['$downloadStates', '$download'],
  PageFetch: (path) => {
    const name = UTF8ToString(path), folder = name.slice(0, name.lastIndexOf('/') + 1), notLoaded = Module['notLoaded'];
    // Downloads all pictures of a folder together, because a singer's next pose may be in another file.
    const wanted = name.endsWith('.qoi') ? Object.keys(notLoaded).filter(other => other.startsWith(folder))
                                         : name in notLoaded ? [name] : [];
    for (const file of wanted) if (!downloadStates[file]) download(file);
    return downloadStates[name] || +wanted.some(file => downloadStates[file] == 1);
  },

  // --- speakers ---

  PageOpenSpeakers__deps: ['$emscriptenRegisterAudioObject'],
  PageOpenSpeakers: () => {
    if (navigator.audioSession) navigator.audioSession.type = 'playback';  // otherwise silent mode mutes an iPhone
    const speakers = new AudioContext(), {audioWorklet} = speakers, addModule = audioWorklet.addModule;
    // Looks for the file next to the game's script.
    audioWorklet.addModule = (name) => addModule.call(audioWorklet, new URL(name, _scriptName));
    const resume = () => speakers.isPaused || speakers.state == 'running' || speakers.resume();
    for (const touch of ['pointerup', 'touchend', 'keydown']) addEventListener(touch, resume, true);
    return emscriptenRegisterAudioObject(speakers);
  },
  PageSpeakersRate: (context) => EmAudio[context].sampleRate,
  PagePauseSpeakers: (context, isPaused) => {
    EmAudio[context].isPaused = isPaused;
    isPaused ? EmAudio[context].suspend() : EmAudio[context].resume();
  },
  // Returns how many seconds pass until a mixed sound is heard. This is exact if the browser reports what is being heard
  // now. In Safari it's only an estimate: Safari has no `outputLatency`, and before version 17.5 the two clocks drift
  // apart.
  PageSpeakersDelay: (context) => {
    const speakers = EmAudio[context], output = speakers.getOutputTimestamp(), outputLatency = speakers.outputLatency || 0;
    const delay = speakers.currentTime - output.contextTime - (performance.now() - output.performanceTime) / 1000;
    if (output.performanceTime && delay > 0)  // false while the speakers are paused
      speakers.delay = delay > outputLatency / 2 && delay < 1 ? delay : null;
    return speakers.delay ?? speakers.baseLatency + outputLatency;
  },

  // --- films ---

  $films: [null],
  PageOpenFilm__deps: ['$films', '$loadFile'],
  PageOpenFilm: (file) => {
    const name = UTF8ToString(file), address = Module['notLoaded'][name], opening = Module['openingFilm'];
    // Goes on with the opening film that the page is showing. Once that film has been closed, its video player is empty.
    if (address && opening?.address == address && opening.src) return films.push(opening) - 1;
    const film = document.createElement('video');
    film.muted = film.playsInline = true;
    film.preload = 'auto';
    const content = address ? loadFile(address) : Promise.resolve(FS.readFile(name));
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
  PageFilmSecondsShown: (number) => {
    const film = films[number];
    return film.framesInGame != 0 ? 0 : film.isOver ? film.duration : film.currentTime;
  },
  PageFilmWidth: (number) => films[number].videoWidth,
  PageFilmHeight: (number) => films[number].videoHeight,

  // Keeps a film in time with the game. Small differences are corrected by playing a little faster or slower.
  PageSyncFilm: (number, seconds) => {
    const film = films[number], lag = seconds - film.currentTime;
    const isStill = seconds == film.lastRequest || seconds >= film.duration;
    film.lastRequest = seconds;
    // The page goes on showing the opening film until the game's own loading screen has gone.
    if (++film.framesInGame == 60) Module['endOpeningFilm']();
    if (Math.abs(lag) > 0.3 && !film.seeking) film.currentTime = Math.min(seconds, film.duration);
    film.playbackRate = 1 + Math.max(-0.2, Math.min(0.2, lag));
    if (isStill != film.paused) isStill ? film.pause() : film.play().catch(() => 0);
    return film.readyState >= 2 ? film.currentTime : -1;
  },
  PageCopyFilmFrame: (number) => {
    GLctx.texParameteri(GLctx.TEXTURE_2D, GLctx.TEXTURE_MIN_FILTER, GLctx.LINEAR);
    GLctx.texImage2D(GLctx.TEXTURE_2D, 0, GLctx.RGBA, GLctx.RGBA, GLctx.UNSIGNED_BYTE, films[number]);
  },

  // --- the network ---

  PageSend__deps: ['$ccall'],
  PageSend: (transfer, address, options, body, size, mostBytes, mostSeconds) => {
    const controller = new AbortController(), {signal} = controller;
    const request = {...JSON.parse(UTF8ToString(options)), signal, credentials: 'omit', cache: 'no-store'};
    if (size > 0) request.body = HEAPU8.slice(body, body + size);
    setTimeout(() => controller.abort(), mostSeconds * 1000);
    const report = ([status, type, content]) => {
      const buffer = ccall('OnPageReply', 'number', ['number', 'number', 'string', 'number'],
                           [transfer, status, type, content.length]);
      if (buffer) HEAPU8.set(content, buffer);
    };
    fetch(UTF8ToString(address), request).then(async reply => {
      const parts = [], reader = reply.body?.getReader();
      let length = 0;
      for (let part; reader && !(part = await reader.read()).done; parts.push(part.value))
        if ((length += part.value.length) > mostBytes || !Module['_IsPageReplyWanted'](transfer)) throw controller.abort();
      return [reply.status, reply.headers.get('content-type') || '', new Uint8Array(await new Blob(parts).arrayBuffer())];
    }).catch(() => [0, '', new Uint8Array()]).then(report);
  },

  // --- the page itself: page.js ---

  PageIsOnPhone: () => Module['isOnPhone'],
  PageShowGame: () => Module['showGame'](),
  PageUpdateKeyboard: (isTyping, isFieldTouched) => Module['updateKeyboard'](!!isTyping, !!isFieldTouched),
  PageChooseSound: () => Module['chooseSound'](),
  PageOpenLink: (address) => Module['openLink'](UTF8ToString(address)),
  PageLeave: () => Module['leave'](),
  PageVibrate: (milliseconds) => navigator.vibrate?.(milliseconds),
});
