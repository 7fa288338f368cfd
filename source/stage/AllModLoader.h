#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

class MapData;

// A stage, and the time in the song from which it is shown.
struct TimingMap {
  float time = 0;        // seconds into the song; ignored for the first stage, which is shown from the start
  std::string mapId;     // name of the stage's file in the folder maps/
  Ref<SceneObject> map;  // the stage, hidden until `time`; null until it has been loaded from `mapId`

  static void Describe(Type<TimingMap>& type);
};

// Changes the stage at given times of a song. This component is part of the song's own stage, whose objects always stay
// visible; the other stages are added to it. The current singers stay if the player has chosen them or the new stage has
// none. The last stage stays visible after the song.
class AllModLoader : public Component {
 public:
  std::vector<TimingMap> listMapId;  // sorted by time
  int mapPoolSize = 5;               // how many stages are kept in memory, including the current one; at least 2
  bool isLoadMapDone = false;        // whether the current stage and the next ones (see mapPoolSize) are loaded
  int currentMapIndex = 0;           // index of the visible stage in listMapId; never decreases
  bool isChangingMap = false;

  const TimingMap& GetCurrentMap() const { return listMapId.at(static_cast<size_t>(currentMapIndex)); }
  const TimingMap* GetNextMap() const;
  // Shows the stage at currentMapIndex, and copies its characters and effects to `ofSong`, the data of the song's own stage,
  // where the game always looks for them.
  void SetCurrentMap(MapData& ofSong);

  void OnStart() override;
  void OnUpdate() override;
  void OnDestroy() override;
  static void Describe(Type<AllModLoader>& type);

 private:
  Ref<MapData> song;

  Routine PreloadMaps(bool showLoading);
  Routine ChangeToNextMap();
};
