#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/EngineSettings.h"

class Engine;

// A play that a script performs on the real game, without a window, at a fixed 60 frames a second and as fast as the machine
// can. It ends with an error on the first unmet expectation, and on an error line in the log that the script did not allow.
//
//   size 540 960                window in pixels (this is the default), also in the middle of a play
//   notches 50 30               how many of its pixels a phone keeps for itself above and below
//   seed 7                      of all chance
//   data DIR                    keep the saved game here; without it, each play starts as a new player
//   date 2026-12-24 18:30       what the player's clock shows
//   preference KEY VALUE        a saved value, before the start
//   remote KEY VALUE            a remote value, from now on
//   server ADDRESS 200 "{'a': true}"  answers there, and nobody else does; ' stands for a quote, @FILE for what is in it
//   ads collect                 how advertisements end: collect | skip | fail | full (all kinds exist) | card (as in play)
//   scene Home                  start here, as the program would
//   tap "TAP TO START"          what shows this text, or the object of this name, or a path a/b/c
//   hold X · release X          a finger that comes down on X and stays
//   drag X DX DY SECONDS        in canvas units
//   wheel X NOTCHES             of a mouse above X; below 0: further down the list
//   type "text"                 into the field that was tapped
//   key NAME                    pressed and lifted
//   drop FILE                   onto the window
//   wait 2.5                    seconds of play
//   wait until CONDITION        at most 30 seconds
//   expect CONDITION            scene X · shown X · hidden X · text X "contained" · count NAME 3 · preference KEY VALUE
//   shot NAME                   build/pictures/NAME.png
//   film NAME 14.5              so many seconds of play as pictures, 30 a second: build/films/NAME/0001.png ...
//   record                      from now on the sound is kept; `record NAME`: as build/pictures/NAME.wav, until here
//   allow "text"                an error line that contains this is meant to happen
//   pause · resume              the application goes to the background, or returns
//   stall 10                    the machine is busy with something else for so many seconds
//   lose-sound                  the sound device goes away, and there is another
//   torn FILE 1000              of this file of the game only so many bytes are there, from the next start on
//   restart                     close the game and open it again with the same data
//   monkey 60                   whatever a hasty child would do, for so many seconds (Monkey.h)
//
// Whoever plays along adds verbs of its own: see Learns.
class Rehearsal {
 public:
  using Words = std::vector<std::string>;
  using Verb = std::function<void(Rehearsal&, const Words& arguments)>;

  // What every new game needs before its first scene: called with each engine that the rehearsal opens.
  static void SetStart(std::function<void(Engine&)> start);
  static void AddVerb(const std::string& name, Verb verb);
  static void AddCondition(const std::string& name, std::function<bool(const Words& arguments)> condition);
  // In the file that has them: `static const Rehearsal::Learns VERBS(AddVerbs);`
  struct Learns {
    explicit Learns(void (*addVerbs)()) { addVerbs(); }
  };

  // Runs before each frame, for whoever plays along.
  std::function<void()> beforeFrame;

  explicit Rehearsal(std::string file);
  ~Rehearsal();

  bool Play();  // false, after one line that says where and why, when something was not as expected
  void Frames(int count);
  uint64_t FramesPlayed() const { return frameCosts.size(); }
  void Restart();                                  // the game ends, and begins anew with the same data
  EngineSettings& Settings() { return settings; }  // for verbs that come before the first scene
  Engine& Game();                                  // opens it if need be

  struct Cost {
    int frames = 0;
    double median = 0, slow = 0;  // milliseconds of processor time a frame; 99 of 100 are faster than `slow`
    double busiestSecond = 0;     // the mean of the most expensive 60 frames in a row
    double firstPicture = 0;      // seconds from the opening to the end of the first frame
    long peakMemory = 0;          // kilobytes
  };
  Cost GetCost() const;

 private:
  static constexpr double FRAME = 1.0 / 60;
  static const std::map<std::string, Verb> OWN_VERBS;

  void Perform(const Words& line);
  int FingerFor(const std::string& what);
  void Tear(const std::string& name, uintmax_t bytes);
  void Close();
  bool Holds(const Words& condition);
  std::string Describe(const Words& condition);
  glm::vec2 Find(const std::string& what);

  std::string file;
  EngineSettings settings;
  std::unique_ptr<Engine> game;
  std::vector<std::string> allowed, errors;
  std::vector<float> frameCosts;
  double opening = 0;
  bool ownsData = false;
  std::filesystem::path tornContent;  // empty: all of it is whole
  int nextFinger = 100;
  std::map<std::string, int> heldFingers;
};

class ExpectationError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};
