#include "engine/platform/Device.h"

#include <SDL_misc.h>

#include "engine/platform/CurlHttp.h"
#include "engine/platform/PlatformServices.h"

namespace {

class NoHaptics : public Haptics {
  void Vibrate(Pulse) override {}
};

// Asks the system to open an address. The address is passed as a single argument, never through a shell.
class SystemLinks : public LinkOpener {
  bool OpenInSystem(const std::string& address) override { return SDL_OpenURL(address.c_str()) == 0; }
};

}  // namespace

std::unique_ptr<Haptics> Device::MakeHaptics() { return std::make_unique<NoHaptics>(); }
std::unique_ptr<Http> Device::MakeHttp(const std::string& program) { return std::make_unique<CurlHttp>(program); }
std::unique_ptr<LinkOpener> Device::MakeLinks() { return std::make_unique<SystemLinks>(); }
std::unique_ptr<FileChooser> Device::MakeFileChooser() { return nullptr; }
