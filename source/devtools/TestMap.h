#pragma once

#include "core/Singleton.h"
#include "stage/MapData.h"

// For content authors: when added to a scene, this component starts the song of the stage `mapData` at once.
class TestMap : public PersistentSingleton<TestMap> {
 public:
  Ref<MapData> mapData;

  void OnStart() override;
  static void Describe(Type<TestMap>& type) { type.Field("mapData", &TestMap::mapData); }
};
