#include "devtools/SongDataUnitTest.h"

#include "engine/Engine.h"
#include "engine/files/Resources.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(SongDataUnitTest);

void SongDataUnitTest::OnStart() {
  Resources& resources = engine->resources;
  for (const SongPtr& song : songData->listSong) {
    if (song->isIncludeInBuild && !resources.Load<SceneObject>("maps/" + song->id))
      Log::Error("Thieu map trong build {}", song->id);  // in English: "the build lacks the stage"
    if (resources.ReadText("Level/" + song->GetFileId()).value_or("").empty())
      Log::Error("Thieu level trong build {}", song->id);  // in English: "the build lacks the chart"
  }
  Log::Info("Hoan thanh unit test songData");  // in English: "finished"
}
