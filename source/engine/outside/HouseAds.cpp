#include "engine/outside/HouseAds.h"

#include "engine/Engine.h"
#include "engine/files/Resources.h"
#include "engine/outside/HouseAdCard.h"

void HouseAds::Start(Answer<bool> worked) {
  engine->outside.Later([worked] { worked(true); });
}

void HouseAds::Load(AdKind kind, const std::string& placement, Answer<bool> loaded) {
  engine->outside.Later([=, this] {
    if (Has(kind)) ready.emplace(kind, placement);
    loaded(Has(kind));
  });
}

bool HouseAds::IsLoaded(AdKind kind, const std::string& placement) const { return ready.contains({kind, placement}); }
bool HouseAds::TakeLoaded(AdKind kind, const std::string& placement) { return ready.erase({kind, placement}) > 0; }

void HouseAds::Show(AdKind kind, const std::string& placement, Answer<AdResult> ended) {
  const auto* card = TakeLoaded(kind, placement) ? engine->resources.Load<SceneObject>("templates/house-ad") : nullptr;
  if (!card) return engine->outside.Later([=] { ended(AdResult::FAILED); });
  SceneObject& shown = Instantiate(*card);
  shown.KeepAcrossScenes();
  shown.Need<HouseAdCard>().ended = std::move(ended);
}
