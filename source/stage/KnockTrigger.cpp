#include "stage/KnockTrigger.h"

REGISTER_TYPE(KnockTrigger);
