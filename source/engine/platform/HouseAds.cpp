#include "engine/platform/HouseAds.h"

#include "engine/Engine.h"
#include "engine/files/Resources.h"
#include "engine/platform/HouseAdCard.h"
#include "engine/ui/Element.h"

static SceneObject* ShowTemplate(const std::string& name) {
  const SceneObject* found = engine->resources.Load<SceneObject>(name);
  if (!found) return nullptr;
  SceneObject& object = Instantiate(*found);
  object.KeepAcrossScenes();
  return &object;
}

void HouseAds::Start(const Settings&, Callback<bool> worked) {
  engine->platform.CallLater([worked] { worked(true); });
}

void HouseAds::Load(AdKind kind, const std::string& placement, Callback<bool> loaded) {
  engine->platform.CallLater([=, this] {
    if (Has(kind)) ready.emplace(kind, placement);
    loaded(Has(kind));
  });
}

bool HouseAds::IsLoaded(AdKind kind, const std::string& placement) const { return ready.contains({kind, placement}); }
bool HouseAds::TakeLoaded(AdKind kind, const std::string& placement) { return ready.erase({kind, placement}) > 0; }

void HouseAds::Show(AdKind kind, const std::string& placement, Callback<AdResult> ended) {
  if (kind == AdKind::BANNER && IsLoaded(kind, placement)) {
    if (!banner) banner = ShowTemplate("templates/house-banner");
    return;
  }
  SceneObject* card = TakeLoaded(kind, placement) ? ShowTemplate("templates/house-ad") : nullptr;
  if (card)
    card->Need<HouseAdCard>().ended = std::move(ended);
  else
    engine->platform.CallLater([=] { ended(AdResult::FAILED); });
}

void HouseAds::Hide(AdKind, const std::string&) {
  if (banner) banner->DestroyNow();
}

glm::vec2 HouseAds::BannerSize() const {
  if (!banner) return glm::vec2(0);
  const glm::vec4 place = ScreenRect(*banner->Child("Strip"));
  return {place.z - place.x, place.w - place.y};
}
