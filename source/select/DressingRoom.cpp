#include "select/DressingRoom.h"

#include "engine/Engine.h"
#include "engine/files/Resources.h"
#include "select/CharacterSelect.h"

REGISTER_TYPE(DressingRoom);

void DressingRoom::Describe(Type<DressingRoom>& type) {
  type.Field("room", &DressingRoom::room)
      .Field("listDisable", &DressingRoom::listDisable)
      .Action("Open", static_cast<void (DressingRoom::*)()>(&DressingRoom::Open));
}

void DressingRoom::Open() { Enter().Open(); }
void DressingRoom::Open(std::function<void()> onNext) { Enter().Open(std::move(onNext)); }

CharacterSelect& DressingRoom::Enter() {
  if (!built) Build();
  built->Show();
  return *built->GetBelow<CharacterSelect>(SceneObject::Search::ALL);
}

void DressingRoom::Build() {
  const auto* original = engine->resources.Load<SceneObject>(room);
  if (!original) throw MissingObject(room);
  built = Instantiate(*original, &Object());
  for (auto* picker : built->AllBelow<CharacterSelect>(SceneObject::Search::ALL)) picker->listDisable = listDisable;
}
