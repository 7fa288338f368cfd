#pragma once

#include <functional>
#include <string>

#include "core/Singleton.h"
#include "songs/Song.h"

// Downloads stages that don't come with the game. Each story week has one pack of stages, and only the pack that was
// requested last can be used.
//
// To start a song with such a stage, call LoadPack, show statusText until isDone, and then check HasLoadedMap.
class AssetDeliveryDownload : public Singleton<AssetDeliveryDownload> {
 public:
  bool isDone = false;     // true when the latest request has succeeded or failed
  std::string weekId;      // the week of the available pack; empty: none
  std::string statusText;  // progress of the latest download, as a text for players

  void LoadPack(const Song& song, std::function<void()> successCallback = {}, std::function<void()> failCallback = {});
  bool HasLoadedMap() const { return !weekId.empty(); }
  SceneObject* LoadMap(const std::string& path) const;  // null if there is no pack, or no stage of this name in the pack

  static void Describe(Type<AssetDeliveryDownload>&) {}

 private:
  void End(const std::string& pack, bool hasArrived);

  int request = 0;  // number of the latest request; answers to earlier requests are ignored
};
