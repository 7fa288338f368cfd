#include "stage/Character.h"

void Character::Sing(int lane) { animator->SetTrigger("Sing" + std::to_string(lane & 3)); }
void Character::SingLongStart(int lane) { animator->SetTrigger("SingLongStart" + std::to_string(lane & 3)); }
void Character::SingLongEnd(int lane) { animator->SetTrigger("SingLongEnd" + std::to_string(lane & 3)); }
void Character::MissNote(int lane) { animator->SetTrigger("MissNote" + std::to_string(lane)); }
void Character::Idle(int) { animator->SetTrigger("Idle"); }

void Character::Describe(Type<Character>& type) {
  type.Field("animator", &Character::animator)
      .Field("icon", &Character::icon)
      .Field("iconDie", &Character::iconDie)
      .Field("tag", &Character::tag)
      .Field("tags", &Character::tags);
}
REGISTER_TYPE(Character);
