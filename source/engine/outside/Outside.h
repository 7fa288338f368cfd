#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/base/Answer.h"
#include "engine/outside/AdNetwork.h"

class Http;
struct EngineSettings;

// The world outside stands behind small interfaces. Each has a local form, which works on a desktop without a network, and a
// recording form (Recording.h), which an engine without a window has from the start. Answers always arrive on a later frame,
// on the main thread, and exactly once.

class Analytics {
 public:
  virtual ~Analytics() = default;
  virtual void Send(const std::string& event, const std::map<std::string, std::string>& values = {}) = 0;
};

class RemoteValues {
 public:
  virtual ~RemoteValues() = default;
  virtual void Fetch(Answer<bool> arrived) = 0;
  virtual const std::map<std::string, std::string>& Values() const = 0;  // the latest that have arrived
};

// Week packs that are not part of the game's own package.
class PackDelivery {
 public:
  virtual ~PackDelivery() = default;
  virtual bool IsPresent(const std::string& pack) const = 0;
  virtual void Fetch(const std::string& pack, Answer<float> progress, Answer<bool> arrived) = 0;  // progress: 0 to 1, often
  virtual std::string FolderOf(const std::string& pack) const = 0;  // for names of resources: FolderOf(pack) + "/low-tide"
};

class StoreReview {
 public:
  virtual ~StoreReview() = default;
  virtual void Ask(Answer<bool> asked) = 0;
};

// Where the device's owner is known by name.
class GamesService {
 public:
  virtual ~GamesService() = default;
  virtual void SignIn(Answer<bool> signedIn) = 0;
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
  // http, https and mailto only, since addresses come from the network as well. False, and a line in the log, for any other.
  bool Open(const std::string& address);

 protected:
  virtual bool HandOver(const std::string& address) = 0;
};

// Lets the player choose a file where none can be dropped onto the window. It comes as if it had been (Input::onDropFile).
class FileChooser {
 public:
  virtual ~FileChooser() = default;
  virtual void ChooseSound() = 0;
};

class Outside {
 public:
  explicit Outside(const EngineSettings& settings);
  ~Outside();

  std::unique_ptr<AdNetwork> ads, otherAds;  // the game asks two networks, one after the other
  std::unique_ptr<Analytics> analytics;
  std::unique_ptr<RemoteValues> remoteValues;
  std::unique_ptr<PackDelivery> packs;
  std::unique_ptr<StoreReview> review;
  std::unique_ptr<GamesService> games;
  std::unique_ptr<Haptics> haptics;
  std::unique_ptr<LinkOpener> links;
  std::unique_ptr<Http> http;
  std::unique_ptr<FileChooser> files;  // nothing: they are dropped

  void Later(std::function<void()> answer);  // runs in the next frame's step; may be called from any thread
  void Step();

 private:
  struct Queue;
  std::unique_ptr<Queue> queue;
};
