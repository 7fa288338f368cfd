#include "modes/shooting/SelectGunController.h"

#include "ads/AdUnlock.h"
#include "state/PlayerStats.h"

REGISTER_TYPE(SelectGunController);

void SelectGunController::Show() {
  Object().Show();
  if (listGuns.empty()) LoadGuns();
}

// Returns the id of the water gun in use: the chosen one or, if that no longer exists, the first one.
std::string SelectGunController::CurrentGun() const { return gunsConfig->GetGunByID(PlayerStats::GetCurrentGunId())->gunID; }

void SelectGunController::LoadGuns() {
  if (gunsConfig->listGuns.empty()) return;
  for (const Ref<SceneObject>& original : gunsConfig->listGuns) {
    const auto& gun = original->Need<GunController>();
    SceneObject& preview = Instantiate(*gun.gunTrans, container.get());
    preview.name = gun.gunID;
    preview.position = glm::vec3(0);
    if (gun.gunID == CurrentGun()) currentIndex = static_cast<int>(listGuns.size());
    listGuns.emplace_back(preview);
  }
  ShowGun();
}

void SelectGunController::Turn(int step) {
  if (listGuns.empty()) return;
  const int count = static_cast<int>(listGuns.size());
  currentIndex = (currentIndex + step + count) % count;
  ShowGun();
}

void SelectGunController::ShowGun() const {
  const SceneObject& shown = *listGuns.at(static_cast<size_t>(currentIndex));
  for (const Ref<SceneObject>& gun : listGuns) gun->SetActive(gun == &shown);
  const bool isInUse = shown.name == CurrentGun();
  btnSelectGun->SetActive(!isInUse);
  guideText->text = isInUse ? "You are selected this gun!" : "Watch an ads to try this gun!";
}

void SelectGunController::SelectGun() {
  if (listGuns.empty()) return;
  const auto take = [id = listGuns.at(static_cast<size_t>(currentIndex))->name] { PlayerStats::SetCurrentGunId(id); };
  UnlockByAd(*this, {.unlock = take, .onNoAd = {}}, [this] { ShowGun(); });
}

void SelectGunController::Describe(Type<SelectGunController>& type) {
  type.Field("gunsConfig", &SelectGunController::gunsConfig)
      .Field("container", &SelectGunController::container)
      .Field("btnSelectGun", &SelectGunController::btnSelectGun)
      .Field("guideText", &SelectGunController::guideText)
      .Action("Show", &SelectGunController::Show)
      .Action("Hide", &SelectGunController::Hide)
      .Action("PrevGun", &SelectGunController::PrevGun)
      .Action("NextGun", &SelectGunController::NextGun)
      .Action("SelectGun", &SelectGunController::SelectGun);
}
