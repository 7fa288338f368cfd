#pragma once

#include <string>
#include <vector>

namespace Log {

std::vector<std::string> LatestLines();  // of the log, whoever heard them

}  // namespace Log
