#include "audio/SongClock.h"

#include <gtest/gtest.h>

#include <cmath>
#include <deque>
#include <functional>
#include <utility>

namespace {

// Simulates a typical sound card. It mixes sound in blocks, which are heard a little later. The game only knows how much has
// been mixed, and the average delay.
class SoundCard {
 public:
  static constexpr double PERIOD = 256 / 44100.0;
  static constexpr double BUFFER = 0.021;
  static constexpr double DELAY = BUFFER + PERIOD / 2;

  double place = 0;
  double rate = 0;

  void RunTo(double now) {
    for (; mixed < now; mixed += PERIOD) {
      given.push_back({mixed + BUFFER, place, rate});
      place += PERIOD * rate;
    }
    while (given.size() > 1 && given[1].from <= now) given.pop_front();
  }
  // Returns the position in the song that is heard now; NaN: silence.
  double Heard(double now) const {
    const Given& part = given.front();
    return part.rate > 0 && part.from <= now ? part.place + (now - part.from) * part.rate : NAN;
  }

 private:
  struct Given {
    double from, place, rate;
  };
  double mixed = 0;
  std::deque<Given> given;
};

// Plays one song, and measures how exactly and how evenly the clock follows the sound.
struct Play {
  SoundCard card;
  SongClock clock;
  double now = 0, speed = 1, shown = 0, quietUntil = 0;  // shown: the latest result of Read()
  double distance = 0;    // largest difference between the clock and the sound, in seconds of real time
  double unevenness = 0;  // largest difference between a frame's length and the clock's progress in it, in seconds

  double Read() { return clock.Read(now, card.place - SoundCard::DELAY * speed, card.rate); }
  void Run(bool runs) {
    card.rate = runs ? speed : 0;
    shown = Read();
    quietUntil = now + SoundCard::DELAY + SoundCard::PERIOD;
  }
  void MoveTo(double place) {
    clock.Set(now, card.place = place);
    Run(card.rate > 0);
  }
  void Frame(double length) {
    now += length;
    card.RunTo(now);
    const double before = std::exchange(shown, Read());
    if (card.rate == 0) return;
    unevenness = std::max(unevenness, std::abs((shown - before) / speed - length));
    if (now > quietUntil) distance = std::max(distance, std::abs(shown - card.Heard(now)) / speed);
  }
};

TEST(SongClock, FollowsTheSoundAndRunsEvenly) {
  struct Case {
    const char* what;
    double speed;
    std::function<void(Play&)> act;  // called every three seconds
  };
  const auto nothing = [](Play&) {};
  const Case cases[] = {
      {"steady", 1, nothing},
      {"twice as fast", 2, nothing},
      {"half as fast", 0.5, nothing},
      {"paused", 1,
       [](Play& play) {
         play.Run(false);
         for (int i = 0; i < 37; ++i) play.Frame(1 / 60.0);
         play.Run(true);
       }},
      {"moved", 1, [](Play& play) { play.MoveTo(play.card.place + 7); }},
      {"moved back while it stood still", 1,
       [](Play& play) {
         play.Run(false);
         play.Frame(1 / 60.0);
         play.MoveTo(play.card.place - 2);
         play.Frame(1 / 60.0);
         play.Run(true);
       }},
      {"a frame of 200 ms", 1, [](Play& play) { play.Frame(0.2); }},
  };
  for (const Case& now : cases) {
    SCOPED_TRACE(now.what);
    Play play;
    play.speed = now.speed;
    play.Run(true);
    for (int frame = 1; frame <= 3600; ++frame) {
      play.Frame(1 / 60.0 + (frame % 7 - 3) * 0.0004);
      if (frame % 180 == 0) now.act(play);
    }
    EXPECT_LT(play.distance, 0.003);
    EXPECT_LT(play.unevenness, 0.0035);
  }
}

}  // namespace
