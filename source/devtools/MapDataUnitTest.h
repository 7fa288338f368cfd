#pragma once

#include <vector>

#include "stage/MapData.h"

// For authors: put into a scene, it says which stages lack their music or carry another song's. A stage is named after its
// song, and so are the song's files, up to their first "_".
class MapDataUnitTest : public Component {
 public:
  std::vector<Ref<MapData>> listMap;

  void TestAllMusicFileInMapData() const;
  void OnStart() override { TestAllMusicFileInMapData(); }
  static void Describe(Type<MapDataUnitTest>& type) { type.Field("listMap", &MapDataUnitTest::listMap); }
};
