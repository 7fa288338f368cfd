#pragma once

#include <memory>
#include <string>

#include "core/GameMode.h"
#include "engine/sound/AudioClip.h"
#include "engine/ui/Text.h"
#include "select/DressingRoom.h"
#include "songlist/SongPicture.h"
#include "songs/Song.h"

// A song of the player's own. A sound file is dropped onto the list, or chosen there; it is listened to while a picture of
// its notes appears; the player chooses who sings; then it is played as any other song, on a stage of one of the game's.
// Nothing of it is kept.
class RhythmDataConverter : public Component {
 public:
  std::shared_ptr<AudioClip> customClip;
  std::shared_ptr<CustomSongData> customData;  // what was heard in it

  Ref<SceneObject> hint;       // says that it can be done, where files can be dropped
  Ref<SceneObject> choice;     // the same where they are chosen, with a tap on it
  Ref<SceneObject> listening;  // shown meanwhile, with these on it
  Ref<Text> songName;
  Ref<Text> percent;
  Ref<Image> bar;
  Ref<SongPicture> picture;
  Ref<DressingRoom> characterSelect;

  void ChooseSong();
  void StartLoadData(const std::string& file);  // unless one is being listened to, or has been chosen
  void EnterGame();

  void OnStart() override;
  static void Describe(Type<RhythmDataConverter>& type);

 private:
  Routine AnalyzeCustomClipRoutine(std::string file);
  Routine ListenRoutine(std::string file);
  void ShowHeard(float part);
  void OnEnterGameAdRewarded();
  Routine PrepareSongRoutine(GameMode mode, bool isTryWeek);
  SongPtr MakeSong(const Song& ofStage) const;

  std::string title;
  RunningRoutine analysis;
};
