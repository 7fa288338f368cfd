#include <algorithm>

#include "engine/film/FilmReader.h"

// A browser plays films itself, with the device's own decoder. Its video player follows the time that the game asks for.
extern "C" {
void* PageOpenFilm(const char* file);
void PageCloseFilm(void* film);
double PageFilmLength(void* film);        // seconds; 0: not known yet; negative: the film can't be played
double PageFilmSecondsShown(void* film);  // how much of the film the page has shown while it was loading the game
// Keeps the browser's player at the time that the game asks for, in seconds. Returns the time of the frame that is shown, or
// -1 if there is none yet.
double PageSyncFilm(void* film, double seconds);
int PageFilmWidth(void* film);
int PageFilmHeight(void* film);
}

// Each frame holds the browser's video player, so that the player lives as long as one of its frames is shown.
FilmReader::FilmReader(std::string given) : file(std::move(given)) {
  auto first = std::make_shared<FilmFrame>();
  first->time = -1;
  first->memory = std::shared_ptr<void>(PageOpenFilm(file.c_str()), PageCloseFilm);
  ahead.push_back(std::move(first));
}
FilmReader::~FilmReader() = default;

FilmReader::State FilmReader::GetState() {
  length = PageFilmLength(ahead.front()->memory.get());
  if (length < 0) problem = "the browser can't play it";
  return length < 0 ? State::BROKEN : length == 0 ? State::OPENING : State::OPEN;
}

double FilmReader::SecondsShown() const { return PageFilmSecondsShown(ahead.front()->memory.get()); }

std::shared_ptr<const FilmFrame> FilmReader::FrameAt(double seconds) {
  const std::shared_ptr<void> film = ahead.front()->memory;
  const double time = PageSyncFilm(film.get(), std::max(seconds, 0.0));
  if (time >= 0 && time != ahead.front()->time) {
    auto frame = std::make_shared<FilmFrame>();
    frame->time = time;
    frame->width = PageFilmWidth(film.get());
    frame->height = PageFilmHeight(film.get());
    frame->memory = film;
    ahead.assign(1, std::move(frame));
  }
  return ahead.front()->time < 0 ? nullptr : ahead.front();
}

void FilmReader::WaitFor(double) {}
