#include "gameplay/stagecraft/OnTapSprite.h"

#include <algorithm>
#include <set>

#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/outside/Outside.h"
#include "engine/touch/Colliders.h"
#include "engine/touch/Input.h"
#include "ui/SettingController.h"

void OnTapSprite::OnPress() {
  Log::Info("Sprite Clicked Down{}", Object().name);
  onTap.Raise();
  Tell("OnTapSpriteDown");
  if (Object().WorldPosition().y <= 0) HoldBackNotes();
  if (SettingController::isVibration) engine->outside.haptics->Play(Haptics::Pulse::MEDIUM);
}

void OnTapSprite::OnRelease() {
  Log::Info("Sprite Clicked Up{}", Object().name);
  onTapUp.Raise();
  Tell("OnTapSpriteUp");
  GiveNotesBack();
}

void OnTapSprite::Tell(const char* action) {
  if (!messageObject) return;
  const ArgumentOf<Ref<OnTapSprite>> self(*this);
  TellAll(*messageObject, [&](Component& listener) {
    for (const ActionInfo* known : listener.Info().FindActions(action)) known->Call(listener, &self);
  });
}

// --- notes -----------------------------------------------------------------------------------------------------------

// By number. A thing that hides or vanishes under its finger, as a letter does, never hears of the release.
static std::set<int> busyFingers;

static Touch TouchOf(int finger) {
  for (const Touch& touch : engine->input.Touches())
    if (touch.slot == finger) return touch;
  return {.slot = finger, .phase = Touch::Phase::ENDED};
}

void OnTapSprite::HoldBackNotes() const {
  const auto* collider = Object().Get<Collider>();
  for (const Touch& touch : engine->input.Touches())
    if (touch.phase == Touch::Phase::BEGAN && collider && collider->Contains(Camera::Main()->ToWorld(touch.position)))
      busyFingers.insert(touch.slot);
}

// Whoever lifts one finger may sing again, though a thumb still rests where a thing was. A finger that comes down in this
// very frame is not for the notes.
void OnTapSprite::GiveNotesBack() {
  std::erase_if(busyFingers, [](int finger) { return TouchOf(finger).phase != Touch::Phase::BEGAN; });
}

bool OnTapSprite::HoldsBackNotes() {
  if (std::ranges::any_of(busyFingers, [](int finger) { return TouchOf(finger).IsOver(); })) GiveNotesBack();
  return !busyFingers.empty();
}

void OnTapSprite::Describe(Type<OnTapSprite>& type) {
  type.Field("onTap", &OnTapSprite::onTap)
      .Field("onTapUp", &OnTapSprite::onTapUp)
      .Field("messageObject", &OnTapSprite::messageObject);
}
REGISTER_TYPE(OnTapSprite);
