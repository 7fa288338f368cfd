#include "ui/HideOnDisable.h"

REGISTER_TYPE(HideOnDisable);
