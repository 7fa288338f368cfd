#pragma once

#include <string>

#include "engine/ui/Graphic.h"

class CharacterResource;
class CharacterSelect;

// An item on a selection screen: a small picture with marks for locked, selected and in use.
class CharacterSelectCell : public Component {
 public:
  Ref<CharacterSelect> BGSelect;  // the selection screen; null: searched among the cell's parents
  Ref<Image> image;
  Ref<SceneObject> gLock, gSelect, gInUse;  // shown while the item is locked, selected, or in use
  std::string characterModel;               // the item's id
  Ref<Sprite> sprite;                       // shown in `image`; null: `image` keeps its own sprite
  int coin = 0;                             // price in coins; must be 0, because players can't earn any coins
  std::string eventId;                      // id of the event that gives this item; empty: an advertisement unlocks it
  std::string characterName, characterDescription;
  Ref<SceneObject> companion;  // template of a figure that is shown beside the preview as decoration; may be null

  bool isLock = false, isSelect = false, isInUse = false;

  void UpdateStatus(bool lock, bool select, bool inUse);
  void OnClick();
  void Show(const CharacterResource& resource);
  const std::string& GetName() const { return characterModel; }
  std::string GetDisplayName() const;  // characterName, or else the id with spaces: "boat-hook" gives "boat hook"

  void OnWake() override;
  void OnStart() override;
  static void Describe(Type<CharacterSelectCell>& type);
};
