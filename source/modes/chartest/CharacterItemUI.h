#pragma once

#include "engine/scene/SceneObject.h"
#include "songs/CharacterConfig.h"

// A singer in the list. One advertisement unlocks them, together with their first song.
class CharacterItemUI : public Component {
 public:
  int id = 0;                           // the place in the catalogue
  std::vector<Ref<SceneObject>> looks;  // of each, what bears the singer's id stays
  Ref<SceneObject> iconLock, btnDetail;
  Ref<SceneObject> chosen;  // seen on the one chosen last

  SceneObject* SetInfo(int index);  // returns the singer, who sits in "Seat"; nobody, where the data lack somebody or a boat
  void UnlockCharacter();
  void ShowCharacterDetail();

  static void Describe(Type<CharacterItemUI>& type);

 private:
  const CharacterData& Data() const;
  void ShowLock();
  void ShowChosen();
};
