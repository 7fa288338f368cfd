#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/base/Callback.h"
#include "engine/platform/AdNetwork.h"

class Http;
struct EngineSettings;

// The interfaces in this file connect the game to everything outside the program. Most have two implementations: one that
// works without a network, and one for tests, which records all calls (Fakes.h). Callbacks run on the main thread, after the
// function that takes them has returned. Each callback is called exactly once, except for `progress`, and for `ended` of
// a banner (AdNetwork::Show).

class Analytics {
 public:
  virtual ~Analytics() = default;
  virtual void Send(const std::string& event, const std::map<std::string, std::string>& values = {}) = 0;
};

class RemoteValues {
 public:
  virtual ~RemoteValues() = default;
  virtual void Fetch(Callback<bool> arrived) = 0;
  virtual const std::map<std::string, std::string>& Values() const = 0;  // server values from the latest successful Fetch
};

// Downloads packs of stages that don't come with the game. `progress` is called many times, with a value from 0 to 1.
class PackDelivery {
 public:
  virtual ~PackDelivery() = default;
  virtual bool IsPresent(const std::string& pack) const = 0;
  virtual void Fetch(const std::string& pack, Callback<float> progress, Callback<bool> arrived) = 0;
  virtual std::string FolderOf(const std::string& pack) const = 0;  // resources have names like FolderOf(pack) + "/low-tide"
};

class StoreReview {
 public:
  virtual ~StoreReview() = default;
  virtual void Ask(Callback<bool> asked) = 0;
};

// The device's games service, in which the player may have an account.
class GamesService {
 public:
  virtual ~GamesService() = default;
  virtual void SignIn(Callback<bool> signedIn) = 0;
};

class Haptics {
 public:
  enum class Pulse { LIGHT, MEDIUM, HEAVY, SUCCESS, FAILURE };
  virtual ~Haptics() = default;
  void Play(Pulse pulse) {
    if (isOn) Vibrate(pulse);
  }
  virtual void Stop() {}
  bool isOn = true;

 protected:
  virtual void Vibrate(Pulse pulse) = 0;
};

class LinkOpener {
 public:
  virtual ~LinkOpener() = default;
  // Opens an http, https or mailto link. Refuses any other address, and a mailto link that sets more than subject and body,
  // because addresses may come from the network. If nothing was opened, logs an error and returns false.
  bool Open(const std::string& address);

 protected:
  virtual bool OpenInSystem(const std::string& address) = 0;
};

// Opens a file dialog. The chosen file then arrives as if it had been dropped onto the window (Input::onDropFile).
class FileChooser {
 public:
  virtual ~FileChooser() = default;
  virtual void ChooseSound() = 0;
};

class PlatformServices {
 public:
  explicit PlatformServices(const EngineSettings& settings);
  ~PlatformServices();

  std::unique_ptr<AdNetwork> ads, otherAds;  // for each kind of ad, the game asks `ads` first, then `otherAds`
  std::unique_ptr<Analytics> analytics;
  std::unique_ptr<RemoteValues> remoteValues;
  std::unique_ptr<PackDelivery> packs;
  std::unique_ptr<StoreReview> review;
  std::unique_ptr<GamesService> games;
  std::unique_ptr<Haptics> haptics;
  std::unique_ptr<LinkOpener> links;
  std::unique_ptr<Http> http;
  std::unique_ptr<FileChooser> fileChooser;  // null where files can only be dropped onto the window

  void CallLater(std::function<void()> callback);  // calls `callback` in the next Step; may be used from any thread
  void Step();

 private:
  struct Queue;
  std::unique_ptr<Queue> queue;
};
