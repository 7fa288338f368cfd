#pragma once

#include <glm/vec2.hpp>
#include <string>

#include "engine/base/Answer.h"

enum class AdKind { BANNER, INTERSTITIAL, REWARDED, REWARDED_INTERSTITIAL, APP_OPEN };
enum class AdResult { COLLECTED, SKIPPED, FAILED, CLOSED };  // CLOSED: an advertisement without a reward has ended

class AdNetwork {
 public:
  struct Settings {
    std::string gameId;   // under which the network knows the game
    bool isTest = false;  // examples that nobody pays for
    float volume = 1;
  };
  virtual ~AdNetwork() = default;
  virtual void Start(const Settings& settings, Answer<bool> worked) = 0;
  virtual void Load(AdKind kind, const std::string& placement, Answer<bool> loaded) = 0;
  virtual bool IsLoaded(AdKind kind, const std::string& placement) const = 0;  // until it is shown; a banner stays
  // Calls `ended` once it has gone and the game is seen again, and not before, even if the reward was earned earlier. Until
  // then no touch may reach the game. A banner never ends.
  virtual void Show(AdKind kind, const std::string& placement, Answer<AdResult> ended) = 0;
  virtual void Hide(AdKind kind, const std::string& placement) = 0;  // banners
  virtual glm::vec2 BannerSize() const = 0;                          // pixels; 0: none is shown
};
