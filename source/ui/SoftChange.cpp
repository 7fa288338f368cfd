#include "ui/SoftChange.h"

void SoftChange::Describe(Type<SoftChange>& type) {
  type.Field("fadesIn", &SoftChange::fadesIn).Field("fadesOut", &SoftChange::fadesOut);
}
REGISTER_TYPE(SoftChange);
