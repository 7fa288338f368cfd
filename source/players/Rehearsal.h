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

// Runs a script on the real game, without a window. Each frame is 1/60 of a second of play, computed as fast as the machine
// can. The script fails at the first unmet expectation, and at the first error in the log that it hasn't allowed.
//
//   size 540 960                window size in pixels (this is the default); can be changed at any time
//   notches 50 30               height of the phone's notches at the top and the bottom, in pixels
//   seed 7                      sets the seed of all random numbers
//   data DIR                    keeps saved data here; without it, each script starts as a new player
//   date 2026-12-24 18:30       sets the player's clock
//   preference KEY VALUE        sets a saved value
//   remote KEY VALUE            sets a remote value until the next `restart`; comes before the first scene
//   server ADDRESS 200 "{'a': true}"  answers requests whose address begins with ADDRESS; all others fail. In the answer, '
//                               becomes ", and @FILE the text of that file
//   ads collect                 rewarded ads end at once, with the reward; `ads skip`: without it; `ads fail`: no ad can be
//                               loaded; `ads full`: ads of every kind end with success; `ads card`: as in the real game
//   scene Home                  opens this scene
//   tap "TAP TO START"          taps the object with this text, this name, or this path: a/b/c
//   hold X · release X          puts a finger on X, and lifts it
//   drag X DX DY SECONDS        drags from X, in canvas units
//   wheel X NOTCHES             turns the mouse wheel over X; negative: scrolls down
//   type "text"                 types into the field that was tapped
//   key NAME                    presses and releases a key
//   drop FILE                   drops a file onto the window
//   wait 2.5                    waits for 2.5 seconds of play
//   wait until CONDITION        waits until a condition is true, at most 30 seconds
//   expect CONDITION            fails unless the condition is true
//   shot NAME                   saves a screenshot: build/pictures/NAME.png
//   film NAME 14.5              saves 14.5 seconds of play as pictures, 30 a second: build/films/NAME/0001.png ...
//   record                      starts to record the sound; `record NAME` ends it and saves build/pictures/NAME.wav
//   allow "text"                errors in the log that contain this text don't fail the script
//   pause · resume              sends the application to the background, and brings it back
//   stall 10                    one frame takes 10 seconds
//   lose-sound                  the sound device disappears, and another one takes its place
//   torn FILE 1000              cuts this file of the game to 1000 bytes, from the next start on
//   restart                     closes the game and opens it again with the same data
//   monkey 60                   does what a hasty child would do, for 60 seconds (Monkey.h)
//
// Conditions: scene X · shown X · hidden X · text X "contained" · count NAME 3 · preference KEY VALUE
//
// Automatic players add verbs and conditions of their own: see VerbRegistration.
class Rehearsal {
 public:
  using Words = std::vector<std::string>;
  using Verb = std::function<void(Rehearsal&, const Words& arguments)>;
  // Returns an empty text if the condition is met, otherwise what was found instead, such as "there are 2".
  using Condition = std::function<std::string(const Words& arguments)>;

  // Sets a function that is called each time the game is opened, before its first scene.
  static void SetStart(std::function<void(Engine&)> start);
  static void AddVerb(const std::string& name, Verb verb);
  static void AddCondition(const std::string& name, Condition condition);
  // Adds verbs to the script language when the program starts: `static const Rehearsal::VerbRegistration VERBS(AddVerbs);`
  struct VerbRegistration {
    explicit VerbRegistration(void (*addVerbs)()) { addVerbs(); }
  };

  // Called before each frame; automatic players act here.
  std::function<void()> beforeFrame;

  explicit Rehearsal(std::string file);
  ~Rehearsal();

  bool Play();  // false: the script has failed, and the reason has been printed
  void Frames(int count);
  uint64_t FramesPlayed() const { return frameCosts.size(); }
  void Restart();                                  // closes the game and opens it again with the same data
  EngineSettings& Settings() { return settings; }  // for script verbs that change settings before the game is opened
  Engine& Game();                                  // opens the game if it isn't open

  struct Cost {
    int frames = 0;
    double median = 0, slow = 0;  // processor time of a frame, in milliseconds; 99 of 100 frames are faster than `slow`
    double busiestSecond = 0;     // average cost of a frame in the most expensive 60 frames in a row, in milliseconds
    double firstPicture = 0;      // seconds from opening the game to the end of its first frame
    long peakMemory = 0;          // kilobytes
  };
  Cost GetCost() const;

 private:
  static constexpr double FRAME = 1.0 / 60;
  static const std::map<std::string, Verb> OWN_VERBS;

  void Perform(const Words& line);
  int FingerFor(const std::string& what);
  void ShortenFile(const std::string& name, uintmax_t bytes);
  void Close();
  static std::string Check(const Words& condition);  // calls the condition with this name
  glm::vec2 Find(const std::string& what);

  std::string file;
  EngineSettings settings;
  std::unique_ptr<Engine> game;
  std::vector<std::string> allowed, errors;
  std::vector<float> frameCosts;
  double opening = 0;
  bool ownsData = false;
  std::filesystem::path tornContent;  // copy of the content folder, made by ShortenFile; empty: no file was shortened
  int nextFinger = 100;
  std::map<std::string, int> heldFingers;
};

class ExpectationError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};
