// The headers that nearly every file needs and that never change with the game. The build reads them once for all.
#pragma once

#include <algorithm>
#include <array>
#include <coroutine>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <ranges>
#include <string>
#include <variant>
#include <vector>

#include <fmt/format.h>
#include <glm/gtc/matrix_transform.hpp>
