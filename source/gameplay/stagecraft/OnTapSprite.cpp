#include "gameplay/stagecraft/OnTapSprite.h"

#include "engine/Engine.h"
#include "engine/outside/Outside.h"
#include "engine/touch/Colliders.h"
#include "ui/SettingController.h"

static Ref<OnTapSprite> pressed;  // low on the screen; the latest one, until a finger is lifted

void OnTapSprite::OnPress() {
  Log::Info("Sprite Clicked Down{}", Object().name);
  onTap.Raise();
  Tell("OnTapSpriteDown");
  if (Object().WorldPosition().y <= 0) pressed = *this;
  if (SettingController::isVibration) engine->outside.haptics->Play(Haptics::Pulse::MEDIUM);
}

void OnTapSprite::OnRelease() {
  Log::Info("Sprite Clicked Up{}", Object().name);
  onTapUp.Raise();
  Tell("OnTapSpriteUp");
  pressed = nullptr;
}

void OnTapSprite::Tell(const char* action) {
  if (!messageObject) return;
  const ArgumentOf<Ref<OnTapSprite>> self(*this);
  TellAll(*messageObject, [&](Component& listener) {
    for (const ActionInfo* known : listener.Info().FindActions(action)) known->Call(listener, &self);
  });
}

// What hides or vanishes under its finger, as a letter does, never hears of the release. That finger hits no note where it
// came down; but it may stay there for long, and the others sing.
bool OnTapSprite::HoldsBackNotes() {
  const bool isBusy = bool(pressed);
  if (isBusy && !pressed->IsActive()) pressed = nullptr;
  return isBusy;
}

void OnTapSprite::Describe(Type<OnTapSprite>& type) {
  type.Field("onTap", &OnTapSprite::onTap)
      .Field("onTapUp", &OnTapSprite::onTapUp)
      .Field("messageObject", &OnTapSprite::messageObject);
}
REGISTER_TYPE(OnTapSprite);
