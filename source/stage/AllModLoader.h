#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

class MapData;

// One of the stages that take turns during a song.
struct TimingMap {
  float time = 0;        // seconds of the song; the first is there from the beginning
  std::string mapId;     // its name below maps/
  Ref<SceneObject> map;  // hidden until its time comes; it is loaded unless the author has put one here

  static void Describe(Type<TimingMap>& type);
};

// Changes the whole scenery while a song runs. It stands on the song's own stage, which stays and whose singers go along:
// they are moved into each new stage that has none of its own. What stands on the song's stage besides is seen throughout.
// After the song the scenery stays, for its singers are then called before it.
class AllModLoader : public Component {
 public:
  std::vector<TimingMap> listMapId;  // in the order of their times
  int mapPoolSize = 5;               // so many are kept ready, the present one included; at least 2
  bool isLoadMapDone = false;        // nothing is being loaded
  int currentMapIndex = 0;           // never goes back
  bool isChangingMap = false;

  const TimingMap& GetCurrentMap() const { return listMapId.at(static_cast<size_t>(currentMapIndex)); }
  const TimingMap* GetNextMap() const;
  void SetCurrentMap(MapData& ofSong);  // shows it, and gives its singers and effects to the song's own stage

  void OnStart() override;
  void OnUpdate() override;
  void OnDestroy() override;
  static void Describe(Type<AllModLoader>& type);

 private:
  Ref<MapData> song;

  Routine PreloadMaps(bool showLoading);
  Routine ChangeToNextMap();
};
