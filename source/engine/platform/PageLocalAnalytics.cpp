#include "engine/platform/LocalAnalytics.h"

// Does nothing: players can't open a file that a browser keeps, and each new line would rewrite all of it.
void LocalAnalytics::Send(const std::string&, const std::map<std::string, std::string>&) {}
