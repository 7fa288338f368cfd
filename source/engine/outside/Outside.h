#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

struct EngineSettings;

// The world outside stands behind small interfaces. Each has a local form, which works on a desktop without a network, and a
// recording form for tests and rehearsals. Answers always arrive on a later frame, on the main thread.

enum class AdKind { BANNER, INTERSTITIAL, REWARDED, REWARDED_INTERSTITIAL, APP_OPEN };
enum class AdResult { COLLECTED, SKIPPED, FAILED, CLOSED };  // CLOSED: an advertisement without a reward has ended

class AdNetwork {
 public:
  virtual ~AdNetwork() = default;
  virtual void Start(std::function<void(bool worked)> done) = 0;
  virtual void Load(AdKind kind, const std::string& placement, std::function<void(bool loaded)> done) = 0;
  virtual bool IsLoaded(AdKind kind, const std::string& placement) const = 0;
  virtual void Show(AdKind kind, const std::string& placement, std::function<void(AdResult)> done) = 0;
  virtual void Hide(AdKind kind, const std::string& placement) = 0;  // banners
};

class Analytics {
 public:
  virtual ~Analytics() = default;
  virtual void Send(const std::string& event, const std::map<std::string, std::string>& values) = 0;
};

class RemoteValues {
 public:
  virtual ~RemoteValues() = default;
  virtual void Fetch(std::function<void(bool arrived)> done) = 0;
  virtual std::map<std::string, std::string> Values() const = 0;
};

// Week packs that are not part of the game's own package.
class PackDelivery {
 public:
  virtual ~PackDelivery() = default;
  virtual bool IsPresent(const std::string& pack) const = 0;
  virtual void Fetch(const std::string& pack, std::function<void(float)> progress, std::function<void(bool)> done) = 0;
  virtual std::string FolderOf(const std::string& pack) const = 0;
};

class StoreReview {
 public:
  virtual ~StoreReview() = default;
  virtual void Ask(std::function<void(bool asked)> done) = 0;
};

class Haptics {
 public:
  enum class Pulse { LIGHT, MEDIUM, HEAVY, SUCCESS, FAILURE };
  virtual ~Haptics() = default;
  virtual void Play(Pulse pulse) = 0;
  virtual void Stop() = 0;
  bool isOn = true;
};

class LinkOpener {
 public:
  virtual ~LinkOpener() = default;
  virtual void Open(const std::string& address) = 0;  // http, https and mailto only
};

class Outside {
 public:
  explicit Outside(const EngineSettings& settings);  // the local forms
  ~Outside();

  std::unique_ptr<AdNetwork> ads, otherAds;  // the game asks two networks, one after the other
  std::unique_ptr<Analytics> analytics;
  std::unique_ptr<RemoteValues> remoteValues;
  std::unique_ptr<PackDelivery> packs;
  std::unique_ptr<StoreReview> review;
  std::unique_ptr<Haptics> haptics;
  std::unique_ptr<LinkOpener> links;

  void Later(std::function<void()> answer);  // runs in the next frame's step; may be called from any thread
  void Step();

 private:
  struct Queue;
  std::unique_ptr<Queue> queue;
};
