// Headers that nearly every test needs and that seldom change. The build precompiles them.
#pragma once

#include <gmock/gmock.h>

#include "engine/Stable.h"
