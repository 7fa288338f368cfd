#pragma once

#include <atomic>
#include <memory>
#include <string>

#include "engine/film/FilmFrame.h"

// The interface of the module "film", which decodes the frames of an mp4 (H.264, yuv420p) one after another.
class FilmDecoder {
 public:
  virtual ~FilmDecoder() = default;
  virtual double Length() const = 0;              // seconds
  virtual void Seek(double seconds) = 0;          // Next() then continues from the last key frame before this time
  virtual std::unique_ptr<FilmFrame> Next() = 0;  // null after the last frame
};

// The type of OpenFilm, the module's only function. If the film can't be opened, OpenFilm throws a std::runtime_error that
// says why. If OpenFilm or a function of FilmDecoder takes too long, another thread can interrupt it by setting `isWanted`
// to false.
using OpenFilmFunction = FilmDecoder*(const std::string& file, const std::atomic<bool>& isWanted);
