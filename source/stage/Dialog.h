#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/ui/Text.h"

class AudioClip;

// A box that shows a dialogue line by line, with the speaker's portrait. The words are typed letter by letter, with the
// sound of a voice. A tap completes the line, the next tap shows the next line. On the last line, a single tap hides the
// box, even while the line is being typed. If the box is hidden earlier, the dialogue ends.
//
// Dialogues are files in content/resources/maps; content/README.md describes their format. If a file is missing, empty or
// broken, the dialogue ends immediately, and the game goes on.
class Dialog : public Component {
 public:
  static constexpr const char* PLAYER = "bf";  // portrait id of the player's character; all other ids belong to the opponent

  // Fields that are set in the template
  Ref<SceneObject> opPlayer, myPlayer;             // the portraits
  bool isUseCustomCharacter = false;               // true: listCustomPlayer is used, not opPlayer and myPlayer
  std::vector<Ref<SceneObject>> listCustomPlayer;  // portraits, each named after its speaker
  Ref<Text> dialogText;
  std::string dialogTextId;     // file in the folder maps/; used instead of the path given to Load
  std::string dialogTextAsset;  // path of a fallback file, used if the normal one can't be read
  bool isRandomText = false;    // shows only one line, picked at random
  Ref<AudioClip> opPlayerSound, myPlayerSound;
  bool autoRun = false;  // continues without taps, one second after each line

  std::vector<std::string> lines;
  int lineIndex = -1;

  void Load(const std::string& path, Callback<> done);  // calls `done` when the dialogue ends, or at once if it is missing
  void Load() { Load(dialogTextId, {}); }
  void OnSkip();  // called when the player taps

  void OnDisable() override { Close(); }
  static void Describe(Type<Dialog>& type);

 private:
  struct Line;

  std::optional<std::string> FindText(const std::string& path) const;
  void Skip();
  void Close();
  void Say(const Line& line);
  SceneObject* ShowPortrait(const Line& line);
  Routine Talk(std::string words, Ref<AudioClip> voice);
  void OnTyped();

  Callback<> onDone;
  RunningRoutine talking;
};
