#include "modes/ballhop/Platform.h"

#include "engine/motion/Tween.h"

void Platform::SetNote(SkipballNote* note) {
  noteData = note;
  if (note) noteID = note->noteId;
  sprite->sprite = note ? noteSprites.at(static_cast<size_t>(noteID & 3)) : startSprite;
}

void Platform::Hit(bool perfect) {
  if (!anim) return;
  anim->SetTrigger("Hit");
  if (perfect) anim->SetTrigger("Perfect");
}

void Platform::PlayFailEff() {
  constexpr float FLASH_SECONDS = 0.1f;
  if (!flashMesh) return;
  KillTweens(*this);
  SceneObject& flash = flashMesh->Object();
  Sequence flashes(*this);
  flashes.Append(TweenAlpha(flash, 1, FLASH_SECONDS)).Append(TweenAlpha(flash, 0, FLASH_SECONDS)).SetRepeat(3);
}

void Platform::Reset() {
  if (!flashMesh) return;
  KillTweens(*this);
  flashMesh->color.a = 0;
}

void Platform::Describe(Type<Platform>& type) {
  type.Field("anim", &Platform::anim)
      .Field("sprite", &Platform::sprite)
      .Field("noteSprites", &Platform::noteSprites)
      .Field("startSprite", &Platform::startSprite)
      .Field("flashMesh", &Platform::flashMesh);
}
REGISTER_TYPE(Platform);
