#include "devtools/GenerateDataController.h"

#include <algorithm>

#include "engine/Engine.h"
#include "state/stores/BinaryFileStore.h"

REGISTER_TYPE(GenerateDataController);

void GenerateDataController::Describe(Type<GenerateDataController>& type) {
  type.Field("songID", &GenerateDataController::songID)
      .Field("songName", &GenerateDataController::songName)
      .Field("singer", &GenerateDataController::singer)
      .Field("audioSource", &GenerateDataController::audioSource)
      .Field("audioProcessor", &GenerateDataController::audioProcessor)
      .Action("StartGenerateData", &GenerateDataController::StartGenerateData)
      .Action("FinishGenerateData", &GenerateDataController::FinishGenerateData);
}

void GenerateDataController::OnStart() { audioProcessor->onBeat.Add(this, &GenerateDataController::HandleBeat); }

void GenerateDataController::StartGenerateData() {
  Log::Info("StartGenerateData :: songID :: {} -- songName :: {} -- singer :: {}", songID, songName, singer);
  audioSource->Stop();
  audioSource->Play();
  currentTime = 0;
  isPlaying = true;
  listNotes.clear();
}

void GenerateDataController::OnUpdate() {
  if (isPlaying) currentTime += engine->clock.delta;
}

void GenerateDataController::HandleBeat() {
  Log::Info("Beat!!! --- currentTime :: {}", currentTime);
  listNotes.push_back(currentTime);
}

// Returns whether beats may be saved under this name. The store also holds other files, which must not be overwritten.
static bool IsFree(const std::string& name) {
  static constexpr std::string_view TAKEN[] = {"gamedata", "list_all_songs_from_server", "list_new_songs_from_server"};
  return !name.empty() && name.find_first_of("/\\") == name.npos && name.find("..") == name.npos &&
         std::ranges::count(TAKEN, name) == 0;
}

void GenerateDataController::FinishGenerateData() {
  Log::Info("FinishGenerateData");
  audioSource->Stop();
  Log::Info("numNote :: {}", listNotes.size());
  isPlaying = false;
  if (!IsFree(songID)) return Log::Error("{}: beats can't be saved as \"{}\"", Path(), songID);
  BinaryFileStore::Instance().Save(listNotes, songID);
}
