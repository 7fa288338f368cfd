#pragma once

#include <glm/vec2.hpp>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Ref.h"

class BoxBase;
class GameController;
class SceneObject;

// Measures how far apart the notes and the music are when a note reaches the hit line. Look is called once a frame, and uses
// only what players see and hear: the positions of the notes and of the music.
class NoteSyncMeter {
 public:
  int notes = 0;        // how many notes have reached the line
  double furthest = 0;  // the largest difference, in seconds

  void Look();

 private:
  struct Sight {
    float height;  // world units from the note to the line
    double heard;  // position of the music, in seconds
  };
  std::map<int, Sight> sights;  // for each note, by boxID: its values in the previous frame
};

// Plays songs in test scripts (Rehearsal.h), with simulated fingers that go through the real input.
//
//   song low-tide hard         starts this song at this difficulty (default: normal). A mode and a start time in seconds
//                              can follow: song low-tide hard StoryMode 20
//   story low-tide             like `song`, but plays the stage's intro instead of skipping it
//   read                       taps through the open dialogue, half a second for each line
//   lanes perfect              from now on, touches each note exactly on the line, and the notes of a chord one frame apart
//   lanes perfect below        like `lanes perfect`, but only for the lower player of a duel
//   lanes late 0.05            touches notes 0.05 seconds late; negative: early
//   lanes human 0.04 0.15 0.1  touches notes early or late, with a standard deviation of 0.04 seconds; misses 15% of them
//                              and puts 10% of the fingers in a wrong lane
//   lanes miss                 touches nothing; `lanes off` is the same
//   lanes hints                touches only what the tutorial's hand points at, after a second
//   lanes anyhow               taps one lane after another, whatever notes there are
//   chart "Change Scroll Speed" 2 0   runs this chart event now, with its two values
//   skip 5                     jumps 5 seconds forward in the song
//   spell                      taps the letters that the stage asks for; `spell 2`: the next two
//   starfish                   sends a starfish now, however unlikely it is
//   together 0.005             fails if, since the last `together`, a note reached the line more than 0.005 seconds before
//                              or after its sound; prints the largest difference
//   tally                      prints score, hits and health so far, for tuning a chart
//
// Conditions for `expect` and `wait until`: state PLAYING · hits PERFECT 57 · misses 0 · accuracy 100 · health 15
//             heard 69: the pitch of the last tenth of a second, as a MIDI note; needs `record` before it
class AutoPlay {
 public:
  static void AddVerbs();

 private:
  struct Finger {
    int id;
    uint64_t firstFrame;
  };
  void Step();
  void ChangeManner(const std::vector<std::string>& words);  // arguments of `lanes` in a script, such as "human", "0.04"
  void Touch(const std::vector<BoxBase*>& notes);
  float Lateness(int boxID);
  void TouchHinted(const std::vector<BoxBase*>& notes);
  void TouchAnyhow();
  void Press(int note, glm::vec2 place);
  void LiftFingers(const std::vector<BoxBase*>& notes);
  void ReportSync(double most);
  void Tally() const;

  bool watchesStories = false;
  std::string manner = "miss";
  bool playsOnlyLowerBoard = false;  // in a duel, touches only the notes of the lower player
  // The arguments of `lanes late` and `lanes human` in a script. `late` and `spread` are in seconds: how late notes are
  // touched, and the standard deviation. `missed` and `astray` are shares from 0 to 1: notes that are missed, and fingers
  // in a wrong lane.
  float late = 0, spread = 0, missed = 0, astray = 0;
  // How many seconds ago the tutorial paused the song. The song's time stands still in a pause, so these seconds are added
  // to it. Otherwise a note that should be touched a little later would never be touched.
  float waited = 0;
  int framesOfThought = 0;
  Ref<SceneObject> hand;  // the tutorial's hand, as found in the previous frame; null: there was none
  Ref<GameController> song;
  std::map<int, Finger> fingers;  // fingers on the screen, by the boxID of their note
  std::set<int> touched;          // boxIDs of the notes that have been touched
  std::map<int, float> lateness;  // how many seconds late each note is touched, by boxID
  int nextFinger = 10000;
  float leastHealth = 0;
  NoteSyncMeter watch;
};
