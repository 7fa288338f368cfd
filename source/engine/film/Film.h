#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <memory>
#include <string>

// One picture of a film, as the decoder left it: the graphics chip makes the colours.
struct FilmFrame {
  double time = 0;  // from when on it is seen, in seconds
  int width = 0, height = 0;
  std::array<const uint8_t*, 3> planes{};  // brightness, and at half the size two of colour
  std::array<int, 3> pitches{};            // bytes from one line to the next
  std::shared_ptr<void> memory;
};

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
