// What the game asks of the browser. Who calls a function declares it: source/engine/*/Page*.cpp.
addToLibrary({
  // --- numbers: the browser knows how they look in every language ---

  $numberFormats: {},
  PageWriteNumber__deps: ['$numberFormats', '$stringToNewUTF8'],
  PageWriteNumber: (language, number, leastDigits, mostDigits, isGrouped) => {
    const name = UTF8ToString(language).replaceAll('_', '-'), key = [name, leastDigits, mostDigits, isGrouped];
    if (!numberFormats[key]) {
      const isKnown = /^[a-z]{2,3}(-|$)/i.test(name) && Intl.NumberFormat.supportedLocalesOf([name]).length > 0;
      numberFormats[key] = new Intl.NumberFormat(isKnown ? name : 'en-US', {
        numberingSystem: 'latn', signDisplay: 'negative', useGrouping: !!isGrouped,
        minimumFractionDigits: leastDigits, maximumFractionDigits: mostDigits,
      });
    }
    return stringToNewUTF8(numberFormats[key].format(number));
  },

  // --- files that come when they are wanted: Module.later has their addresses ---

  PageAddressOf__proxy: 'sync',
  PageAddressOf__sig: 'pp',
  PageAddressOf__deps: ['$stringToNewUTF8'],
  PageAddressOf: (file) => {
    const address = Module['later'][UTF8ToString(file)];
    return address ? stringToNewUTF8(new URL(address, document.baseURI).href) : 0;  // a thread would begin elsewhere
  },

  PageDownload__deps: ['malloc'],
  PageDownload: (address, size) => {
    const request = new XMLHttpRequest();
    request.open('GET', UTF8ToString(address), false);
    request.responseType = 'arraybuffer';
    try {
      request.send();
    } catch {
      return 0;
    }
    if (request.status != 200) return 0;
    const content = new Uint8Array(request.response), place = _malloc(content.length);
    HEAPU8.set(content, place);
    HEAPU32[size >> 2] = content.length;
    return place;
  },

  PagePut__proxy: 'sync',
  PagePut__sig: 'vppp',
  PagePut: (file, content, size) => {
    const name = UTF8ToString(file);
    if (name in Module['later']) FS.writeFile(name, HEAPU8.slice(content, content + size));
    delete Module['later'][name];  // others may have brought it meanwhile
  },

  // --- speakers ---

  PageOpenSpeakers: (context) => {
    const speakers = EmAudio[context], wake = () => speakers.isPaused || speakers.state == 'running' || speakers.resume();
    for (const touch of ['pointerup', 'touchend', 'keydown']) addEventListener(touch, wake, true);
    return speakers.sampleRate;
  },
  PagePauseSpeakers: (context, isPaused) => {
    EmAudio[context].isPaused = isPaused;
    isPaused ? EmAudio[context].suspend() : EmAudio[context].resume();
  },
  PageSpeakersDelay: (context) => {
    const speakers = EmAudio[context], heard = speakers.getOutputTimestamp();
    if (!heard.performanceTime) return speakers.baseLatency + (speakers.outputLatency || 0);
    return speakers.currentTime - heard.contextTime - (performance.now() - heard.performanceTime) / 1000;
  },

  // --- films ---

  $films: [null],
  PageOpenFilm__deps: ['$films'],
  PageOpenFilm: (file) => {
    const name = UTF8ToString(file), address = Module['later'][name], film = document.createElement('video');
    film.muted = film.playsInline = true;
    film.preload = 'auto';
    const content = address ? fetch(address).then(reply => reply.blob()) : Promise.resolve(FS.readFile(name));
    content.then(content => film.src = URL.createObjectURL(new Blob([content], {type: 'video/mp4'}))).catch(() => film.isMissing = true);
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
    return film.error || film.isMissing ? -1 : film.readyState >= 2 ? film.duration : 0;
  },
  PageFilmWidth: (number) => films[number].videoWidth,
  PageFilmHeight: (number) => films[number].videoHeight,

  // A small distance is made up for by playing a little faster or slower, which nobody sees.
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

  PageSend__deps: ['malloc', 'free', '$stringToNewUTF8'],
  PageSend: (transfer, address, options, body, size, mostBytes, mostSeconds) => {
    const end = new AbortController(), wish = {...JSON.parse(UTF8ToString(options)), signal: end.signal, credentials: 'omit', cache: 'no-store'};
    if (size > 0) wish.body = HEAPU8.slice(body, body + size);
    setTimeout(() => end.abort(), mostSeconds * 1000);
    const tell = (status, type, content) => {
      const place = _malloc(content.length + 1), typeText = stringToNewUTF8(type);
      HEAPU8.set(content, place);
      Module['_OnPageReply'](transfer, status, typeText, place, content.length);
      _free(place);
      _free(typeText);
    };
    fetch(UTF8ToString(address), wish).then(async reply => {
      const parts = [], reader = reply.body?.getReader();
      let length = 0;
      for (let part; reader && !(part = await reader.read()).done; parts.push(part.value))
        if ((length += part.value.length) > mostBytes) throw end.abort();
      tell(reply.status, reply.headers.get('content-type') || '', new Uint8Array(await new Blob(parts).arrayBuffer()));
    }).catch(() => tell(0, '', new Uint8Array()));
  },

  // --- the page itself: page.js ---

  PageIsOnPhone: () => Module['isOnPhone'],
  PageBegin: () => Module['begin'](),
  PageShowKeys: (isTyping) => Module['showKeys'](isTyping),
  PageChooseSound: () => Module['chooseSound'](),
  PageLeave: () => Module['leave'](),
  PageVibrate: (milliseconds) => navigator.vibrate?.(milliseconds),
});
