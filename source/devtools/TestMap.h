#pragma once

#include "core/Singleton.h"
#include "stage/MapData.h"

// For authors: put into a scene, it goes straight into a song on this stage.
class TestMap : public PersistentSingleton<TestMap> {
 public:
  Ref<MapData> mapData;

  void OnStart() override;
  static void Describe(Type<TestMap>& type) { type.Field("mapData", &TestMap::mapData); }
};
