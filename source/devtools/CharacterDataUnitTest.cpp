#include "devtools/CharacterDataUnitTest.h"

#include "stage/Character.h"

REGISTER_TYPE(CharacterDataUnitTest);

void CharacterDataUnitTest::CheckAllCharacters() const {
  for (const Ref<SceneObject>& character : listCharacters)
    if (character) CheckCharacter(*character);  // missing characters were already logged when the list was loaded
}

void CharacterDataUnitTest::CheckCharacter(const SceneObject& object) {
  Log::Info("START Checking character {}", object.name);
  const auto* character = object.Get<Character>();
  if (!character) return Log::Error("{} :: thieu class Character", object.name);  // in English: "lacks the class Character"
  const std::pair<bool, const char*> fields[] = {{!character->idleClip.empty(), "idleClip"},
                                                 {bool(character->iconDie), "iconDie"},
                                                 {bool(character->icon), "icon"},
                                                 {bool(character->animator), "animator"}};
  for (const auto& [isSet, field] : fields)
    if (!isSet) Log::Error("{} :: Character thieu {}", object.name, field);  // in English: "Character lacks this field"

  const AnimationMachine* machine = character->animator ? character->animator->controller.get() : nullptr;
  std::vector<std::string> clips = character->singLongClip;
  clips.push_back(character->idleClip);
  for (const std::string& clip : clips)
    if (machine && !clip.empty() && machine->FindState(clip) < 0)
      Log::Error("{} :: {} has no state \"{}\"", object.name, machine->name, clip);
}
