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

// Looks at the notes of the running song once a frame, and says how far they were from their sound when they were on the hit
// line. It goes by what is seen and heard alone: by heights, and by the place of the music.
class NoteWatch {
 public:
  int notes = 0;        // that have been on the line
  double furthest = 0;  // seconds

  void Look();

 private:
  struct Sight {
    float height;  // above the line
    double heard;  // seconds of the song
  };
  std::map<int, Sight> sights;  // in the frame before, by note
};

// Plays songs in rehearsals, with fingers that come in where real ones do.
//
//   song low-tide hard         begins this song. Without a difficulty: normal; after it there may be the mode, and
//                              the second of the song at which it begins: song low-tide hard StoryMode 20
//   story low-tide             the same, without passing over what the stage shows before the song
//   read                       taps on, half a second a line, until the dialogue that is open has ended
//   lanes perfect              from now on each note is touched on the line, two fingers of a chord one frame apart
//   lanes perfect below        the same, but whoever sits opposite in a duel touches nothing
//   lanes late 0.05            so many seconds later; below 0: earlier
//   lanes human 0.04 0.15 0.1  somewhere around the beat, with that spread in seconds; 15 of 100 notes are let go, and 10 of
//                              100 fingers come down in a wrong lane
//   lanes miss                 nothing is touched; `lanes off` is the same
//   lanes hints                only what the tutorial's hand points at, after a moment of thought
//   lanes anyhow               one lane after another, whatever comes
//   chart "Change Scroll Speed" 2 0   now, as if it stood in the song's chart, with the two values that follow it
//   skip 5                     the song goes on so many seconds later
//   spell                      taps the letters that the stage asks for; `spell 2`: the next two
//   starfish                   one sets out now, however many times chance has to be asked
//   together 0.005             no note was further than so many seconds from its sound when it was on the line, since the
//                              last time that this was asked; says how far the furthest was
//   tally                      says how the song has gone so far, for whoever tunes its notes
//
// Conditions: state PLAYING · hits PERFECT 57 · misses 0 · accuracy 100 · health 15
//             heard 69: the latest tenth of a second was this note, in semitones; needs `record` before it
class PlayAlong {
 public:
  static void AddVerbs();

 private:
  struct Finger {
    int id;
    uint64_t firstFrame;
  };
  void Step();
  void ChangeManner(const std::vector<std::string>& words);  // "human", "0.04", "0.15"
  void Touch(const std::vector<BoxBase*>& notes);
  float Lateness(int boxID);
  void TouchHinted(const std::vector<BoxBase*>& notes);
  void TouchAnyhow();
  void Press(int note, glm::vec2 place);
  void LiftFingers(const std::vector<BoxBase*>& notes);
  void Together(double most);
  void Tally() const;

  bool watchesStories = false;
  std::string manner = "miss";
  bool isAlone = false;  // only the lower one of two players
  float late = 0, spread = 0, missed = 0, astray = 0;
  float waited = 0;  // seconds that the song has waited for a finger: a player's own time runs on
  int framesOfThought = 0;
  Ref<SceneObject> hand;  // that the tutorial showed last
  Ref<GameController> song;
  std::map<int, Finger> fingers;  // by the note that they are for
  std::set<int> touched;          // notes that had their finger
  std::map<int, float> lateness;  // of each finger, by its note
  int nextFinger = 10000;
  float leastHealth = 0;
  NoteWatch watch;
};
