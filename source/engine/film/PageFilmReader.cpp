#include <algorithm>

#include "engine/film/FilmReader.h"

// A browser plays films itself, and with the phone's own decoder. Its player follows the moment that the game asks for.
extern "C" {
void* PageOpenFilm(const char* file);
void PageCloseFilm(void* film);
double PageFilmLength(void* film);                  // in seconds; 0: it isn't known yet; less: the film can't be played
double PageFollowFilm(void* film, double seconds);  // the moment that it shows; less than 0: none yet
int PageFilmWidth(void* film);
int PageFilmHeight(void* film);
}

// Each picture holds the player, so that it stays as long as one of them is seen.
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

std::shared_ptr<const FilmFrame> FilmReader::FrameAt(double seconds) {
  const std::shared_ptr<void> film = ahead.front()->memory;
  const double time = PageFollowFilm(film.get(), std::max(seconds, 0.0));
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
