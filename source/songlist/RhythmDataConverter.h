#pragma once

#include <memory>
#include <string>

#include "core/GameMode.h"
#include "engine/sound/AudioClip.h"
#include "engine/ui/Text.h"
#include "select/DressingRoom.h"
#include "songlist/SongPicture.h"
#include "songs/Song.h"

// Turns a sound file into a song. Players drop the file onto the song list, or choose it with a button. The file is
// analysed, and a picture of its notes appears. Then the player chooses the singers, and the song is played like any other,
// on the stage of one of the game's songs. The new song isn't saved.
class RhythmDataConverter : public Component {
 public:
  std::shared_ptr<AudioClip> customClip;
  std::shared_ptr<CustomSongData> customData;  // the beats and notes that were found in the sound file

  Ref<SceneObject> hint;       // tells players to drop a file, if the device can't open a file dialog
  Ref<SceneObject> choice;     // a button that opens a file dialog, if the device can do that
  Ref<SceneObject> listening;  // shown during the analysis; holds songName, percent, bar and picture
  Ref<Text> songName;
  Ref<Text> percent;
  Ref<Image> bar;
  Ref<SongPicture> picture;
  Ref<DressingRoom> characterSelect;

  void ChooseSong();
  void StartLoadData(const std::string& file);  // ignores new files during an analysis and while the player chooses singers
  void EnterGame();

  void OnStart() override;
  static void Describe(Type<RhythmDataConverter>& type);

 private:
  Routine AnalyzeCustomClipRoutine(std::string file);
  Routine ListenRoutine(std::string file);
  void ShowProgress(float part);
  void OnEnterGameAdRewarded();
  Routine PrepareSongRoutine(GameMode mode, bool isTryWeek);
  SongPtr MakeSong(const Song& ofStage) const;

  std::string title;
  RunningRoutine analysis;
};
