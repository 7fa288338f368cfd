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
  // Loads an advertisement. May be called before Start has called `worked`: a network that must first wait for the player's
  // consent loads the advertisement later.
  virtual void Load(AdKind kind, const std::string& placement, Callback<bool> loaded) = 0;
  // False once the advertisement has been shown: the next one must be loaded first. A banner stays loaded.
  virtual bool IsLoaded(AdKind kind, const std::string& placement) const = 0;
  // Shows an advertisement. No touch may reach the game until the advertisement has closed. Calls `ended` when the game is
  // visible again, not when the reward is earned. A banner leaves the game playable, and never ends.
  virtual void Show(AdKind kind, const std::string& placement, Callback<AdResult> ended) = 0;
  virtual void Hide(AdKind kind, const std::string& placement) = 0;  // only for banners
  // Returns the size in pixels of the strip of the screen that the banner takes; 0: no banner is shown. Called right after
  // Show.
  virtual glm::vec2 BannerSize() const = 0;
};
