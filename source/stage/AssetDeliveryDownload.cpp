#include "stage/AssetDeliveryDownload.h"

#include "engine/files/Resources.h"
#include "engine/platform/PlatformServices.h"

void AssetDeliveryDownload::LoadPack(const Song& song, std::function<void()> successCallback,
                                     std::function<void()> failCallback) {
  isDone = false;
  weekId.clear();
  ++request;
  const auto end = [=, this, pack = song.weekId, number = request](bool hasArrived) {
    if (number != request) return;
    End(pack, hasArrived);
    if (const auto& callback = hasArrived ? successCallback : failCallback) callback();
  };
  PackDelivery& packs = *engine->platform.packs;
  if (packs.IsPresent(song.weekId)) return end(true);
  const auto showProgress = [this, number = request](float progress) {
    if (number == request) statusText = fmt::format("Downloading data...{}%", static_cast<int>(progress * 10000) / 100);
  };
  showProgress(0);
  packs.Fetch(song.weekId, {this, showProgress}, {this, end});
}

void AssetDeliveryDownload::End(const std::string& pack, bool hasArrived) {
  isDone = true;
  if (!hasArrived) return Log::Error("Couldn't load pack {} : the download has failed", pack);
  weekId = pack;
  Log::Info("All asset packs loaded");
}

SceneObject* AssetDeliveryDownload::LoadMap(const std::string& path) const {
  if (!HasLoadedMap()) return nullptr;
  return engine->resources.Load<SceneObject>(engine->platform.packs->FolderOf(weekId) + "/" + path);
}

REGISTER_TYPE(AssetDeliveryDownload);
