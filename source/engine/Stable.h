// The headers that nearly every file needs and that seldom change. The build reads them once for all.
#pragma once

#include <algorithm>
#include <array>
#include <coroutine>
#include <filesystem>
#include <functional>
#include <future>
#include <map>
#include <memory>
#include <optional>
#include <ranges>
#include <string>
#include <variant>
#include <vector>

#include <fmt/format.h>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/Engine.h"
#include "engine/files/Resources.h"
#include "engine/scene/Callbacks.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
