#include "stage/Gong.h"

void Gong::Describe(Type<Gong>& type) { type.Base<DoTrigger>().Action("Say", &Gong::Say); }
REGISTER_TYPE(Gong);
