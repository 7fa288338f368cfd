#include "scenes/SomethingWentWrong.h"

void SomethingWentWrong::Describe(Type<SomethingWentWrong>& type) {
  type.Field("txtContent", &SomethingWentWrong::txtContent).Action("Hide", &SomethingWentWrong::Hide);
}
REGISTER_TYPE(SomethingWentWrong);
