#pragma once

#include "engine/scene/SceneObject.h"
#include "songs/CharacterConfig.h"

// A singer in the list. One advertisement unlocks the singer and their first song.
class CharacterItemUI : public Component {
 public:
  int id = 0;                           // index of the singer in the catalogue
  std::vector<Ref<SceneObject>> looks;  // each holds pictures of all singers; SetInfo deletes those of other singers
  Ref<SceneObject> iconLock, btnDetail;
  Ref<SceneObject> chosen;  // marks the singer that was chosen last

  SceneObject* SetInfo(int index);  // returns the new singer object; null if its template or its parent object is missing
  void UnlockCharacter();
  void ShowCharacterDetail();

  static void Describe(Type<CharacterItemUI>& type);

 private:
  const CharacterData& Data() const;
  void ShowLock();
  void ShowChosen();
};
