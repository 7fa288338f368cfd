#pragma once

#include <set>
#include <utility>

#include "engine/platform/PlatformServices.h"

class SceneObject;

// The game's own ad network. It only has ads that the player watches for a reward, and none that interrupt the game. Each ad
// is a card that covers the screen (templates/house-ad).
class HouseAds : public AdNetwork {
 public:
  void Start(const Settings& settings, Callback<bool> worked) override;
  void Load(AdKind kind, const std::string& placement, Callback<bool> loaded) override;
  bool IsLoaded(AdKind kind, const std::string& placement) const override;
  void Show(AdKind kind, const std::string& placement, Callback<AdResult> ended) override;
  void Hide(AdKind, const std::string&) override;
  glm::vec2 BannerSize() const override;

 protected:
  virtual bool Has(AdKind kind) const { return kind == AdKind::REWARDED; }
  bool TakeLoaded(AdKind kind, const std::string& placement);  // uses up a loaded ad; false if there is none

 private:
  std::set<std::pair<AdKind, std::string>> ready;
  Ref<SceneObject> banner;  // only used by FakeAds, because this network has no banners
};
