#include "gameplay/stagecraft/OnTapSprite.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/outside/Outside.h"
#include "engine/touch/Colliders.h"
#include "engine/touch/Input.h"
#include "gameplay/GameController.h"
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
  if (GameController::THIS) GameController::THIS->canTouchedNote = true;
}

void OnTapSprite::Tell(const char* action) {
  if (!messageObject) return;
  const ArgumentOf<Ref<OnTapSprite>> self(*this);
  TellAll(*messageObject, [&](Component& listener) {
    for (const ActionInfo* known : listener.Info().FindActions(action)) known->Call(listener, &self);
  });
}

// --- notes -----------------------------------------------------------------------------------------------------------

static bool IsDown(int finger) {
  return std::ranges::any_of(engine->input.Touches(),
                             [finger](const Touch& touch) { return touch.slot == finger && !touch.IsOver(); });
}

static Routine ListenAgainWithout(int finger, Ref<GameController> song) {
  co_await Until([finger] { return !IsDown(finger); });
  song->canTouchedNote = true;
}

// A thing that hides or vanishes under the finger, as a letter does, never hears of its release. So the song itself waits
// for that finger.
void OnTapSprite::HoldBackNotes() {
  const Ref<GameController> song = GameController::THIS;
  const auto* collider = Object().Get<Collider>();
  if (!song) return;
  song->canTouchedNote = false;
  for (const Touch& touch : engine->input.Touches())
    if (touch.phase == Touch::Phase::BEGAN && collider && collider->Contains(Camera::Main()->ToWorld(touch.position)))
      song->Run(ListenAgainWithout(touch.slot, song));
}

void OnTapSprite::Describe(Type<OnTapSprite>& type) {
  type.Field("onTap", &OnTapSprite::onTap)
      .Field("onTapUp", &OnTapSprite::onTapUp)
      .Field("messageObject", &OnTapSprite::messageObject);
}
REGISTER_TYPE(OnTapSprite);
