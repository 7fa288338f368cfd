#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Answer.h"
#include "engine/ui/Text.h"

class AudioClip;

// The box in which a story is told, line by line: the speaker's portrait, and words that appear letter by letter with a
// voice to them. A tap shows the whole line, the next one the next line. After the last line the box hides itself; whoever
// hides it earlier ends the dialogue.
//
// Dialogues lie in content/resources/maps (content/README.md says how they are written). One that is missing, empty or
// broken is over at once: nobody waits for it in vain.
class Dialog : public Component {
 public:
  static constexpr const char* PLAYER = "bf";  // the portrait id of the player; every other one is the opponent's

  // The template says
  Ref<SceneObject> opPlayer, myPlayer;             // the portraits
  bool isUseCustomCharacter = false;               // instead of these two,
  std::vector<Ref<SceneObject>> listCustomPlayer;  // each of these is shown for the lines with its name
  Ref<Text> dialogText;
  std::string dialogTextId;     // below maps/; goes before the path that is asked for
  std::string dialogTextAsset;  // the name of a text for when there is no other
  bool isRandomText = false;    // one line of all
  Ref<AudioClip> opPlayerSound, myPlayerSound;
  bool autoRun = false;  // goes on by itself, a second after each line

  std::vector<std::string> lines;
  int lineIndex = -1;

  void Load(const std::string& path, Answer<> done);  // `done` is called once, however the dialogue ends
  void Load() { Load(dialogTextId, {}); }
  void OnSkip();  // what a tap does

  void OnDisable() override { Close(); }
  static void Describe(Type<Dialog>& type);

 private:
  struct Line;

  std::optional<std::string> FindText(const std::string& path) const;
  void Skip();
  void Close();
  void Say(const Line& line);
  SceneObject* ShowPortrait(const Line& line);
  Routine Talk(Ref<AudioClip> voice);
  void OnTyped();

  Answer<> onDone;
  RunningRoutine talking;
};
