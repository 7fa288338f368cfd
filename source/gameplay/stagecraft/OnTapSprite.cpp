#include "gameplay/stagecraft/OnTapSprite.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/outside/Outside.h"
#include "engine/touch/Colliders.h"
#include "engine/touch/Input.h"
#include "ui/SettingController.h"

// The latest one that came down on a thing low on the screen. A thing that hides or vanishes under its finger, as a letter
// does, never hears of the release.
static constexpr int NOBODY = -1;
static int busyFinger = NOBODY;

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
  busyFinger = NOBODY;
}

void OnTapSprite::Tell(const char* action) {
  if (!messageObject) return;
  const ArgumentOf<Ref<OnTapSprite>> self(*this);
  TellAll(*messageObject, [&](Component& listener) {
    for (const ActionInfo* known : listener.Info().FindActions(action)) known->Call(listener, &self);
  });
}

void OnTapSprite::HoldBackNotes() const {
  const auto* collider = Object().Get<Collider>();
  for (const Touch& touch : engine->input.Touches())
    if (touch.phase == Touch::Phase::BEGAN && collider && collider->Contains(Camera::Main()->ToWorld(touch.position)))
      busyFinger = touch.slot;
}

bool OnTapSprite::HoldsBackNotes() {
  const auto isBusy = [](const Touch& touch) { return touch.slot == busyFinger && !touch.IsOver(); };
  if (std::ranges::none_of(engine->input.Touches(), isBusy)) busyFinger = NOBODY;
  return busyFinger != NOBODY;
}

void OnTapSprite::Describe(Type<OnTapSprite>& type) {
  type.Field("onTap", &OnTapSprite::onTap)
      .Field("onTapUp", &OnTapSprite::onTapUp)
      .Field("messageObject", &OnTapSprite::messageObject);
}
REGISTER_TYPE(OnTapSprite);
