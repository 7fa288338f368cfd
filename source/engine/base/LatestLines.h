#pragma once

#include <string>
#include <vector>

namespace Log {

std::vector<std::string> LatestLines();  // the last few of the log, also those that went to a listener

}  // namespace Log
