#pragma once

#include <string>
#include <vector>

namespace Log {

std::vector<std::string> LatestLines();  // the last 20 lines of the log

}  // namespace Log
