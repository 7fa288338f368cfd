#include "engine/platform/LocalAnalytics.h"

// Does nothing in a browser: each event would save the whole file again, in a place where nobody can read it.
void LocalAnalytics::Send(const std::string&, const std::map<std::string, std::string>&) {}
