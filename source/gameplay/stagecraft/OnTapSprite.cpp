#include "gameplay/stagecraft/OnTapSprite.h"

#include "engine/Engine.h"
#include "engine/platform/PlatformServices.h"
#include "engine/touch/Colliders.h"
#include "ui/SettingController.h"

static Ref<OnTapSprite> pressed;  // the object under a finger in the lower half of the screen, or null

void OnTapSprite::OnPress() {
  Log::Info("Sprite Clicked Down{}", Object().name);
  onTap.Raise();
  NotifyMessageObject("OnTapSpriteDown");
  if (Object().WorldPosition().y <= 0) pressed = *this;
  if (SettingController::isVibration) engine->platform.haptics->Play(Haptics::Pulse::MEDIUM);
}

void OnTapSprite::OnRelease() {
  Log::Info("Sprite Clicked Up{}", Object().name);
  onTapUp.Raise();
  NotifyMessageObject("OnTapSpriteUp");
  pressed = nullptr;
}

void OnTapSprite::NotifyMessageObject(const char* action) {
  if (!messageObject) return;
  const TypedArgument<Ref<OnTapSprite>> self(*this);
  ForEachActiveComponent(*messageObject, [&](Component& listener) {
    for (const ActionInfo* known : listener.Info().FindActions(action)) known->Call(listener, &self);
  });
}

// True while notes must ignore touches, because a finger is on an object that reacts to taps. If the object is hidden or
// destroyed under the finger, like a letter in the word game, notes can be touched again in the next frame.
bool OnTapSprite::BlocksNotes() {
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
