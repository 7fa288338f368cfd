#pragma once

#include <glm/vec2.hpp>
#include <string>

#include "engine/base/Callback.h"

enum class AdKind { BANNER, INTERSTITIAL, REWARDED, REWARDED_INTERSTITIAL, APP_OPEN };
enum class AdResult { COLLECTED, SKIPPED, FAILED, CLOSED };  // CLOSED: an advertisement without a reward has ended

class AdNetwork {
 public:
  struct Settings {
    std::string gameId;   // the network's id for the game
    bool isTest = false;  // shows sample advertisements, which nobody pays for
    float volume = 1;
  };
  virtual ~AdNetwork() = default;
  virtual void Start(const Settings& settings, Callback<bool> worked) = 0;
  // May be called before Start has called `worked`. A network that must first wait for the player's consent remembers the
  // request.
  virtual void Load(AdKind kind, const std::string& placement, Callback<bool> loaded) = 0;
  virtual bool IsLoaded(AdKind kind, const std::string& placement) const = 0;  // false after Show, except for banners
  // Calls `ended` when the advertisement has closed and the game is visible again, not when the reward is earned. Until then
  // no touch may reach the game. A banner never ends.
  virtual void Show(AdKind kind, const std::string& placement, Callback<AdResult> ended) = 0;
  virtual void Hide(AdKind kind, const std::string& placement) = 0;  // only for banners
  // Returns the size in pixels of the whole strip that the banner takes, or 0 if none is shown. Called right after Show.
  virtual glm::vec2 BannerSize() const = 0;
};
