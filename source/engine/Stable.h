// The precompiled header: headers that nearly every file needs and that seldom change.
#pragma once

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <coroutine>
#include <filesystem>
#include <functional>
#include <future>
#include <glm/gtc/matrix_transform.hpp>
#include <map>
#include <memory>
#include <optional>
#include <ranges>
#include <string>
#include <variant>
#include <vector>

#include "engine/Engine.h"
#include "engine/files/Resources.h"
#include "engine/scene/Callbacks.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
