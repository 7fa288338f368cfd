#pragma once

#include <functional>
#include <string>

#include "core/Singleton.h"
#include "songs/Song.h"

// The stages of songs that did not come with the game: one pack for each story week, and one at a time.
//
// Whoever starts such a song calls LoadPack, shows statusText until isDone, and then asks whether there is a map.
class AssetDeliveryDownload : public Singleton<AssetDeliveryDownload> {
 public:
  bool isDone = false;     // the latest request has ended, well or not
  std::string weekId;      // of the pack that is here; empty: there is none
  std::string statusText;  // of the latest download

  void LoadPack(const Song& song, std::function<void()> successCallback = {}, std::function<void()> failCallback = {});
  bool HasLoadedMap() const { return !weekId.empty(); }
  SceneObject* LoadMap(const std::string& path) const;  // nothing when the pack has no stage of this name

  static void Describe(Type<AssetDeliveryDownload>&) {}

 private:
  void End(const std::string& pack, bool hasArrived);

  int request = 0;  // the answers to all but the latest come too late
};
