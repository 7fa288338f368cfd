#include "stage/InGameAnimationControl.h"

REGISTER_TYPE(InGameAnimationControl);
