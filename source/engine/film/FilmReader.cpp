#include "engine/film/FilmReader.h"

#include <algorithm>
#include <chrono>
#include <stdexcept>

#include "engine/run/Module.h"

static constexpr size_t FRAMES_AHEAD = 8;  // decoded frames in memory; together 8 MB at 540 x 1200 pixels
static constexpr double WORTH_A_LEAP = 1;  // seconds; for a shorter jump, reading on is faster than seeking
static constexpr std::chrono::seconds PATIENCE{10};

FilmReader::FilmReader(std::string file) : file(std::move(file)), thread(&FilmReader::Work, this) {}

FilmReader::~FilmReader() {
  {
    const std::lock_guard lock(mutex);
    isWanted = false;
  }
  changed.notify_all();
  thread.join();
}

FilmReader::State FilmReader::GetState() {
  const std::lock_guard lock(mutex);
  return state;
}

double FilmReader::SecondsShown() const { return 0; }

void FilmReader::Work() {
  try {
    auto* const open = Module::Find<OpenFilmFunction>("film", "OpenFilm");
    if (!open) throw std::runtime_error("the module for films can't be loaded");
    const std::unique_ptr<FilmDecoder> film(open(file, isWanted));
    length = film->Length();
    ReadAhead(*film);
  } catch (const std::exception& error) {
    const std::lock_guard lock(mutex);
    problem = error.what();
    state = State::BROKEN;
  }
  changed.notify_all();
  Module::GiveMemoryBack();
}

void FilmReader::ReadAhead(FilmDecoder& film) {
  std::unique_lock lock(mutex);
  while (true) {
    changed.wait(lock, [this] { return !isWanted || MustSeek() || (!isAtEnd && ahead.size() < FRAMES_AHEAD); });
    if (!isWanted) return ahead.clear();
    const bool leaps = MustSeek();
    if (leaps) {
      ahead.clear();
      isAtEnd = false;
      seekTarget = wanted;
    }
    lock.unlock();
    if (leaps) film.Seek(seekTarget);
    std::unique_ptr<FilmFrame> frame = film.Next();
    lock.lock();
    isAtEnd = !frame;
    if (isAtEnd && state == State::OPENING) throw std::runtime_error("it has no pictures");
    state = State::OPEN;
    // After a seek, the first frame is shown at once, even if its own time is later.
    if (frame && ahead.empty()) frame->time = std::min(frame->time, seekTarget);
    if (frame) ahead.push_back(std::move(frame));
    while (ahead.size() > 1 && ahead[1]->time <= wanted) ahead.pop_front();
    changed.notify_all();
  }
}

bool FilmReader::MustSeek() const {
  const double first = ahead.empty() ? seekTarget : ahead.front()->time;
  const double last = ahead.empty() ? seekTarget : std::max(ahead.back()->time, seekTarget);
  return wanted < first || (!isAtEnd && wanted > last + WORTH_A_LEAP);
}

bool FilmReader::HasWantedFrame() const {
  return state == State::BROKEN || (!MustSeek() && (isAtEnd || (ahead.size() > 1 && ahead.back()->time > wanted)));
}

std::shared_ptr<const FilmFrame> FilmReader::FrameAt(double seconds) {
  const std::lock_guard lock(mutex);
  wanted = std::max(seconds, 0.0);
  const size_t before = ahead.size();
  while (ahead.size() > 1 && ahead[1]->time <= wanted) ahead.pop_front();
  if (ahead.size() != before || MustSeek()) changed.notify_all();
  return ahead.empty() ? nullptr : ahead.front();
}

void FilmReader::WaitFor(double seconds) {
  FrameAt(seconds);
  std::unique_lock lock(mutex);
  changed.wait_for(lock, PATIENCE, [this] { return HasWantedFrame(); });
}
