#include "devtools/MapDataUnitTest.h"

#include "core/StringUtils.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/AudioClip.h"

REGISTER_TYPE(MapDataUnitTest);

static bool IsNamedAfter(const AudioClip& clip, const std::string& map) {
  const std::string file = clip.name.substr(clip.name.rfind('/') + 1);
  return StringUtils::FoldCase(map).find(StringUtils::FoldCase(file.substr(0, file.find('_')))) != std::string::npos;
}

void MapDataUnitTest::TestAllMusicFileInMapData() const {
  Log::Info("TestAllMusicFileInMapData");
  for (const Ref<MapData>& map : listMap) {
    if (!map) continue;  // a missing stage was already logged when the list was loaded
    const std::string& name = map->Object().name;
    if (!map->musicInst)
      Log::Error("Chua gan file nhac cho map {}", name);  // in English: "no music assigned yet"
    else if (!IsNamedAfter(*map->musicInst, name))
      Log::Error("File nhac inst gan vao map bi sai ten {}", name);  // in English: "the band's music has a wrong name"
    if (map->musicVoice && !IsNamedAfter(*map->musicVoice, name))
      Log::Error("File nhac voice gan vao map bi sai ten {}", name);  // in English: "the voices' music has a wrong name"
  }
}
