#pragma once

#include <vector>

#include "stage/MapData.h"

// For content authors: when added to a scene, this component logs stages that have no music, or the music of another song.
// It compares names up to the first "_": the music "harbour_inst" is right for a stage whose name contains "harbour".
class MapDataUnitTest : public Component {
 public:
  std::vector<Ref<MapData>> listMap;

  void TestAllMusicFileInMapData() const;
  void OnStart() override { TestAllMusicFileInMapData(); }
  static void Describe(Type<MapDataUnitTest>& type) { type.Field("listMap", &MapDataUnitTest::listMap); }
};
