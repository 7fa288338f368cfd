// The headers that nearly every test needs and that seldom change. The build reads them once for all.
#pragma once

#include <gmock/gmock.h>

#include "engine/Stable.h"
