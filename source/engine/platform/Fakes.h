#pragma once

#include <set>
#include <utility>

#include "engine/platform/HouseAds.h"
#include "engine/platform/Http.h"
#include "engine/platform/PlatformServices.h"

// The classes in this file replace services in tests: they record all requests of the game, and the test chooses the
// results.
//
//   auto& ads = dynamic_cast<FakeAds&>(*engine->platform.ads);
//   ads.mode = FakeAds::Mode::SKIP;
//
// Remote values need no such class, because tests can change those of BundledRemoteValues directly.

class FakeAds : public HouseAds {
 public:
  enum class Mode {
    CARD,       // rewarded ads show a card, as in the real game; other kinds of ads can't be loaded
    COLLECT,    // rewarded ads end immediately, with the reward
    SKIP,       // rewarded ads end immediately, without the reward
    FAIL,       // no ad can be loaded, and showing one fails
    ALL_KINDS,  // ads of every kind can be loaded, and end immediately with success
    STAY        // like ALL_KINDS, but an ad only ends when the test calls the ad's callback in `open`
  };
  explicit FakeAds(Mode mode = Mode::CARD) : mode(mode) {}

  Mode mode;
  Settings settings;
  std::vector<std::pair<AdKind, std::string>> shown;  // kind and placement of each ad that the game has tried to show
  std::vector<Callback<AdResult>> open;

  void Start(const Settings& told, Callback<bool> worked) override {
    settings = told;
    HouseAds::Start(told, std::move(worked));
  }
  void Show(AdKind kind, const std::string& placement, Callback<AdResult> ended) override;

 protected:
  bool Has(AdKind kind) const override;
};

class FakeAnalytics : public Analytics {
 public:
  std::vector<std::pair<std::string, std::map<std::string, std::string>>> sent;
  void Send(const std::string& event, const std::map<std::string, std::string>& values) override {
    sent.emplace_back(event, values);
  }
};

// Packs are never really downloaded: a test calls the callbacks in `requests` instead.
class FakePacks : public PackDelivery {
 public:
  struct Request {
    std::string pack;
    Callback<float> progress;
    Callback<bool> arrived;
  };
  std::set<std::string> present;
  std::vector<Request> requests;

  bool IsPresent(const std::string& pack) const override { return present.contains(pack); }
  void Fetch(const std::string& pack, Callback<float> progress, Callback<bool> arrived) override {
    requests.push_back({pack, std::move(progress), std::move(arrived)});
  }
  std::string FolderOf(const std::string& pack) const override { return "packs/" + pack; }
};

class FakeReview : public StoreReview {
 public:
  int asked = 0;
  bool answer = true;
  void Ask(Callback<bool> done) override;
};

class FakeHaptics : public Haptics {
 public:
  std::vector<Pulse> played;

 protected:
  void Vibrate(Pulse pulse) override { played.push_back(pulse); }
};

class FakeLinks : public LinkOpener {
 public:
  std::vector<std::string> opened;

 protected:
  bool OpenInSystem(const std::string& address) override {
    opened.push_back(address);
    return true;
  }
};

// Answers each request with a reply from `replies`. A key is the beginning of an address, and matches all addresses that
// begin with it. A request without a matching key fails.
class FakeHttp : public Http {
 public:
  std::vector<HttpRequest> sent;
  std::map<std::string, HttpReply> replies;

 protected:
  void Begin(const std::shared_ptr<HttpTransfer>& transfer) override;
};
