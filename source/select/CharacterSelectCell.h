#pragma once

#include <string>

#include "engine/ui/Graphic.h"

class CharacterResource;
class CharacterSelect;

// One of the things that a picker offers, as a small picture: what it is called, what it costs, and how it stands with it.
class CharacterSelectCell : public Component {
 public:
  Ref<CharacterSelect> BGSelect;  // the picker; nothing: the nearest one above
  Ref<Image> image;
  Ref<SceneObject> gLock, gSelect, gInUse;  // marks
  std::string characterModel;               // the id
  Ref<Sprite> sprite;                       // nothing: the image keeps its own
  int coin = 0;                             // above 0 it can't be had: there are no coins
  std::string eventId;                      // the scene of the event that gives it; empty: an advertisement does
  std::string characterName, characterDescription;
  Ref<SceneObject> companion;  // a template; stands beside the preview, for the joke

  bool isLock = false, isSelect = false, isInUse = false;

  void UpdateStatus(bool lock, bool select, bool inUse);
  void OnClick();
  void Show(const CharacterResource& resource);
  const std::string& GetName() const { return characterModel; }
  std::string GetDisplayName() const;  // without a name "boat-hook" is a boat hook

  void OnWake() override;
  void OnStart() override;
  static void Describe(Type<CharacterSelectCell>& type);
};
