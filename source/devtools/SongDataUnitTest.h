#pragma once

#include "engine/scene/Component.h"
#include "songs/SongData.h"

// For content authors: when added to a scene, this component logs which songs of the catalogue have no stage or no chart.
class SongDataUnitTest : public Component {
 public:
  Ref<SongData> songData;

  void OnStart() override;
  static void Describe(Type<SongDataUnitTest>& type) { type.Field("songData", &SongDataUnitTest::songData); }
};
