#pragma once

#include <atomic>
#include <memory>
#include <string>

#include "engine/film/FilmFrame.h"

// What the module "film" does for the game: it reads the pictures of an mp4 (H.264, yuv420p), one after another.
class Film {
 public:
  virtual ~Film() = default;
  virtual double Length() const = 0;              // seconds
  virtual void Seek(double seconds) = 0;          // the next picture is the one of this moment, or an earlier one
  virtual std::unique_ptr<FilmFrame> Next() = 0;  // nothing after the last
};

// The module's only function, "OpenFilm". Throws a std::runtime_error that says what is wrong with the file. Whatever the
// film is doing, it gives up soon after `isWanted` has become false.
using OpenFilmFunction = Film*(const std::string& file, const std::atomic<bool>& isWanted);
