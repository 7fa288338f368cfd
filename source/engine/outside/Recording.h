#pragma once

#include <set>
#include <utility>

#include "engine/outside/HouseAds.h"
#include "engine/outside/Http.h"
#include "engine/outside/Outside.h"

// The forms for tests and rehearsals: they write down what the game asked for, and answer as they are told to.
//
//   auto& ads = dynamic_cast<RecordingAds&>(*engine->outside.ads);
//   ads.mode = RecordingAds::Mode::SKIP;
//
// Remote values need none: those of LocalValues can be changed as they are.

class RecordingAds : public HouseAds {
 public:
  enum class Mode {
    CARD,     // as in play: the house's card for rewards, and nothing else
    COLLECT,  // rewards are collected at once,
    SKIP,     // or skipped
    FAIL,     // nothing can be loaded, and what is shown fails
    FULL,     // advertisements of every kind are there; all end well, and at once,
    STAY      // or when a test ends them, through `open`
  };
  explicit RecordingAds(Mode mode = Mode::CARD) : mode(mode) {}

  Mode mode;
  Settings settings;
  std::vector<std::pair<AdKind, std::string>> shown;  // with their placements
  std::vector<Answer<AdResult>> open;

  void Start(const Settings& told, Answer<bool> worked) override {
    settings = told;
    HouseAds::Start(told, std::move(worked));
  }
  void Show(AdKind kind, const std::string& placement, Answer<AdResult> ended) override;

 protected:
  bool Has(AdKind kind) const override;
};

class RecordingAnalytics : public Analytics {
 public:
  std::vector<std::pair<std::string, std::map<std::string, std::string>>> sent;
  void Send(const std::string& event, const std::map<std::string, std::string>& values) override {
    sent.emplace_back(event, values);
  }
};

// Packs arrive when a test says so, through the answers of the request.
class RecordingPacks : public PackDelivery {
 public:
  struct Request {
    std::string pack;
    Answer<float> progress;
    Answer<bool> arrived;
  };
  std::set<std::string> present;
  std::vector<Request> requests;

  bool IsPresent(const std::string& pack) const override { return present.contains(pack); }
  void Fetch(const std::string& pack, Answer<float> progress, Answer<bool> arrived) override {
    requests.push_back({pack, std::move(progress), std::move(arrived)});
  }
  std::string FolderOf(const std::string& pack) const override { return "packs/" + pack; }
};

class RecordingReview : public StoreReview {
 public:
  int asked = 0;
  bool answer = true;
  void Ask(Answer<bool> done) override;
};

class RecordingHaptics : public Haptics {
 public:
  std::vector<Pulse> played;

 protected:
  void Vibrate(Pulse pulse) override { played.push_back(pulse); }
};

class RecordingLinks : public LinkOpener {
 public:
  std::vector<std::string> opened;

 protected:
  bool HandOver(const std::string& address) override {
    opened.push_back(address);
    return true;
  }
};

// Servers that answer what a test or a rehearsal says, by the beginning of the address. There are no others.
class RecordingHttp : public Http {
 public:
  std::vector<HttpRequest> sent;
  std::map<std::string, HttpReply> replies;

 protected:
  void Begin(const std::shared_ptr<HttpTransfer>& transfer) override;
};
