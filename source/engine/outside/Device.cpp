#include "engine/outside/Device.h"

#include "engine/outside/CurlHttp.h"
#include "engine/outside/Outside.h"

namespace {

class NoHaptics : public Haptics {
  void Vibrate(Pulse) override {}
};

}  // namespace

std::unique_ptr<Haptics> Device::MakeHaptics() { return std::make_unique<NoHaptics>(); }
std::unique_ptr<Http> Device::MakeHttp(const std::string& program) { return std::make_unique<CurlHttp>(program); }
std::unique_ptr<FileChooser> Device::MakeFileChooser() { return nullptr; }
