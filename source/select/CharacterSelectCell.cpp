#include "select/CharacterSelectCell.h"

#include <algorithm>

#include "core/DisplayUtils.h"
#include "engine/motion/Tween.h"
#include "select/CharacterSelect.h"
#include "stage/CharacterResource.h"

REGISTER_TYPE(CharacterSelectCell);

void CharacterSelectCell::Describe(Type<CharacterSelectCell>& type) {
  type.Field("BGSelect", &CharacterSelectCell::BGSelect)
      .Field("image", &CharacterSelectCell::image)
      .Field("gLock", &CharacterSelectCell::gLock)
      .Field("gSelect", &CharacterSelectCell::gSelect)
      .Field("gInUse", &CharacterSelectCell::gInUse)
      .Field("characterModel", &CharacterSelectCell::characterModel)
      .Field("sprite", &CharacterSelectCell::sprite)
      .Field("coin", &CharacterSelectCell::coin)
      .Field("eventId", &CharacterSelectCell::eventId)
      .Field("characterName", &CharacterSelectCell::characterName)
      .Field("characterDescription", &CharacterSelectCell::characterDescription)
      .Field("companion", &CharacterSelectCell::companion)
      .Action("OnClick", &CharacterSelectCell::OnClick);
}

// Sets the image in OnWake, because the selection screen may use it before OnStart.
void CharacterSelectCell::OnWake() {
  if (sprite) image->sprite = sprite;
}

void CharacterSelectCell::OnStart() {
  if (!BGSelect) BGSelect = Object().GetAbove<CharacterSelect>();
}

void CharacterSelectCell::UpdateStatus(bool lock, bool select, bool inUse) {
  constexpr float CHOSEN_SCALE = 1.16f, SECONDS = 0.15f;
  if (select != isSelect) TweenScale(Object(), select ? CHOSEN_SCALE : 1, SECONDS);
  gLock->SetActive(isLock = lock);
  gSelect->SetActive(isSelect = select);
  gInUse->SetActive(isInUse = inUse);
}

std::string CharacterSelectCell::GetDisplayName() const {
  if (!characterName.empty()) return characterName;
  std::string name = characterModel;
  std::ranges::replace(name, '-', ' ');
  return name;
}

void CharacterSelectCell::OnClick() {
  if (!BGSelect) return;
  DisplayUtils::ScrollTo(*BGSelect->scrollRect, Object());
  BGSelect->OnCellClick(*this);
}

void CharacterSelectCell::Show(const CharacterResource& resource) {
  characterModel = resource.Id();
  sprite = resource.Icon();
  if (sprite) image->sprite = sprite;
}
