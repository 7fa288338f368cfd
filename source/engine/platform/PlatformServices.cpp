#include "engine/platform/PlatformServices.h"

#include <algorithm>
#include <mutex>

#include "engine/Engine.h"
#include "engine/EngineSettings.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Resources.h"
#include "engine/platform/BundledRemoteValues.h"
#include "engine/platform/Device.h"
#include "engine/platform/Fakes.h"
#include "engine/platform/HouseAds.h"
#include "engine/platform/Http.h"
#include "engine/platform/LocalAnalytics.h"

// --- services that need no network or store --------------------------------------------------------------------------

namespace {

// Finds packs, which hold the stages of songs, in a folder of the game's resources. Can't download packs: fetching a missing
// one fails.
class LocalPacks : public PackDelivery {
  bool IsPresent(const std::string& pack) const override {
    return IsSafeName(pack) && !engine->resources.ListNames(FolderOf(pack), "object").empty();
  }
  void Fetch(const std::string& pack, Callback<float> progress, Callback<bool> arrived) override {
    engine->platform.CallLater([=, isPresent = IsPresent(pack)] {
      if (isPresent) progress(1);
      arrived(isPresent);
    });
  }
  std::string FolderOf(const std::string& pack) const override { return "packs/" + pack; }
};

// Never asks the player for a review, because there is no app store to write it in. The callback gets true, as if the player
// had been asked.
class NoReview : public StoreReview {
  void Ask(Callback<bool> asked) override {
    engine->platform.CallLater([asked] { asked(true); });
  }
};

// Without a games service, signing in always fails. The game works without one.
class NoGamesService : public GamesService {
  void SignIn(Callback<bool> signedIn) override {
    engine->platform.CallLater([signedIn] { signedIn(false); });
  }
};

}  // namespace

// Returns true if a mailto link sets more than the subject and the body of the mail. Such a link isn't opened, because it
// could make some mail programs attach local files.
static bool SetsMoreThanText(std::string_view link) {
  for (size_t at = link.find('?'); at != link.npos; at = link.find('&', at + 1)) {
    const std::string_view field = link.substr(at + 1);
    if (!field.starts_with("subject=") && !field.starts_with("body=")) return true;
  }
  return false;
}

bool LinkOpener::Open(const std::string& address) {
  const auto startsWith = [&](std::string_view scheme) {
    return address.size() > scheme.size() && std::equal(scheme.begin(), scheme.end(), address.begin(),
                                                        [](char a, unsigned char b) { return a == std::tolower(b); });
  };
  const bool isKnown = startsWith("https://") || startsWith("http://") || startsWith("mailto:");
  const bool isOnlyText = !startsWith("mailto:") || !SetsMoreThanText(address);
  const bool isClean = std::ranges::none_of(address, [](unsigned char c) { return c <= ' ' || c == 0x7f; });
  if (isKnown && isOnlyText && isClean && OpenInSystem(address)) return true;
  Log::Error("the address {} can't be opened", Json(address).Write());
  return false;
}

// --- PlatformServices ------------------------------------------------------------------------------------------------

struct PlatformServices::Queue {
  std::mutex mutex;
  std::vector<std::function<void()>> callbacks;
};

PlatformServices::PlatformServices(const EngineSettings& settings)
    : remoteValues(std::make_unique<BundledRemoteValues>(settings.content / "remote-values.json")),
      queue(std::make_unique<Queue>()) {
  if (settings.hasWindow) {
    ads = std::make_unique<HouseAds>();
    analytics = std::make_unique<LocalAnalytics>();
    review = std::make_unique<NoReview>();
    haptics = Device::MakeHaptics();
    links = Device::MakeLinks();
    http = Device::MakeHttp(settings.title + "/" + settings.version);
    fileChooser = Device::MakeFileChooser();
  } else {
    ads = std::make_unique<FakeAds>();
    analytics = std::make_unique<FakeAnalytics>();
    review = std::make_unique<FakeReview>();
    haptics = std::make_unique<FakeHaptics>();
    links = std::make_unique<FakeLinks>();
    http = std::make_unique<FakeHttp>();
  }
  otherAds = std::make_unique<FakeAds>(FakeAds::Mode::FAIL);  // never has an ad, because the game has no second ad network
  packs = std::make_unique<LocalPacks>();
  games = std::make_unique<NoGamesService>();
}

PlatformServices::~PlatformServices() = default;

void PlatformServices::CallLater(std::function<void()> callback) {
  const std::lock_guard lock(queue->mutex);
  queue->callbacks.push_back(std::move(callback));
}

void PlatformServices::Step() {
  std::vector<std::function<void()>> due;
  {
    const std::lock_guard lock(queue->mutex);
    due.swap(queue->callbacks);
  }
  for (const auto& callback : due) try {
      callback();
    } catch (const std::exception& error) {
      Log::Error("a callback of a platform service failed: {}", error.what());
    }
}
