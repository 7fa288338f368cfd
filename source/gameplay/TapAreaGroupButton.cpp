#include "gameplay/TapAreaGroupButton.h"

void TapAreaGroupButton::OnWake() {
  ins = this;
  SetGroupLeftActive(false);
  SetGroupRightActive(false);
}

void TapAreaGroupButton::Describe(Type<TapAreaGroupButton>& type) {
  type.Field("groupButtonLeft", &TapAreaGroupButton::groupButtonLeft)
      .Field("groupButtonRight", &TapAreaGroupButton::groupButtonRight);
}
REGISTER_TYPE(TapAreaGroupButton);
