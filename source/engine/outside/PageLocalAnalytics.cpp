#include "engine/outside/LocalAnalytics.h"

// Nobody can open a file that a browser keeps, and each new line would write all of it anew.
void LocalAnalytics::Send(const std::string&, const std::map<std::string, std::string>&) {}
