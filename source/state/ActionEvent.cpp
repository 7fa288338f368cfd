#include "state/ActionEvent.h"

void ActionEvent::Describe(Type<ActionEvent>& type) { type.Field("eventId", &ActionEvent::eventId); }
REGISTER_TYPE(ActionEvent);
