#include "modes/shooting/GunController.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/touch/Input.h"
#include "ui/SettingController.h"

REGISTER_TYPE(GunController);
REGISTER_TYPE(GunsConfig);

void GunController::SetGunPosXConfig(float least, float most) {
  gunPosXMin = least;
  gunPosXMax = most;
}

void GunController::OnUpdate() {
  FollowFinger();
  Lean();
}

// --- the aim ---------------------------------------------------------------------------------------------------------

// Moves the crosshair along with the finger. If the finger was down before the water gun appeared, only its movement since
// then counts.
bool GunController::FollowFinger() {
  const std::vector<Touch>& touches = engine->input.Touches();
  const auto touch = std::ranges::find_if_not(touches, &Touch::HasEnded);
  const bool isPressed = touch != touches.end();
  animator->Set("Flows", isPressed);
  if (!isPressed) {
    finger = NOBODY;
    return false;
  }
  if (touch->phase == Touch::Phase::BEGAN || finger != touch->slot) {
    finger = touch->slot;
    pressPosX = touch->position.x;
    sightPosXAtPress = gunSightTrans->position.x;
  }
  MoveSight(touch->position.x - pressPosX);
  if (const float x = gunSightTrans->position.x; x == gunPosXMin || x == gunPosXMax) {
    // Restarts the drag when the crosshair reaches the end of its range, so that the crosshair moves back as soon as the
    // finger does.
    pressPosX = touch->position.x;
    sightPosXAtPress = x;
  }
  return true;
}

// Moves the crosshair with the finger. A drag across half the screen moves it from one end of its range to the other.
void GunController::MoveSight(float dragX) {
  const float way = 2 * dragX / static_cast<float>(engine->screen.Width()) * (gunPosXMax - gunPosXMin);
  const float x = std::clamp(sightPosXAtPress + way, gunPosXMin, gunPosXMax);
  gunSightTrans->position.x = gunTrans->position.x = x;
}

// Lets the top of the water gun lag behind when the gun moves.
void GunController::Lean() {
  constexpr float MOST = 12, SECONDS = 0.05f;  // MOST: largest tilt, in degrees; SECONDS: how slowly the gun tilts
  const float x = gunSightTrans->position.x, delta = engine->clock.delta;
  if (delta <= 0) return;
  const float speed = (x - std::exchange(leanedAt, x)) / delta;
  const float target = std::clamp(speed * 2, -MOST, MOST);
  float& angle = gunTrans->rotation.z;
  angle += (target - angle) * (1 - std::exp(-delta / SECONDS));
}

// --- the water -------------------------------------------------------------------------------------------------------

void GunController::PlayShotEff() {
  animator->SetTrigger("Shot");
  OnShotEffLoop();
}

void GunController::OnShotEffLoop() {
  gunShotEff->Play();
  if (!SettingController::IsGunSFXOn) return;
  audioSource->SetTime(0);
  audioSource->Play();
}

void GunController::PlayShotEffLoop() {
  PlayShotEff();
  animator->Set("Holds", true);
}

void GunController::StopShotEffLoop() { animator->Set("Holds", false); }

void GunController::Describe(Type<GunController>& type) {
  type.Field("gunID", &GunController::gunID)
      .Field("gunSightTrans", &GunController::gunSightTrans)
      .Field("gunTrans", &GunController::gunTrans)
      .Field("gunShotEff", &GunController::gunShotEff)
      .Field("audioSource", &GunController::audioSource)
      .Field("animator", &GunController::animator)
      .Action("OnShotEffLoop", &GunController::OnShotEffLoop);
}

// --- the catalogue ---------------------------------------------------------------------------------------------------

const GunController* GunsConfig::GetGunByID(const std::string& id) const {
  const auto hasId = [&id](const Ref<SceneObject>& gun) { return gun->Need<GunController>().gunID == id; };
  const auto found = std::ranges::find_if(listGuns, hasId);
  if (found != listGuns.end()) return (*found)->Get<GunController>();
  return listGuns.empty() ? nullptr : listGuns.front()->Get<GunController>();
}

void GunsConfig::Describe(Type<GunsConfig>& type) { type.Field("listGuns", &GunsConfig::listGuns); }
