#pragma once

#include "engine/scene/Component.h"
#include "songs/SongData.h"

// For authors: put into a scene, it says which songs of the catalogue lack their stage or their chart.
class SongDataUnitTest : public Component {
 public:
  Ref<SongData> songData;

  void OnStart() override;
  static void Describe(Type<SongDataUnitTest>& type) { type.Field("songData", &SongDataUnitTest::songData); }
};
