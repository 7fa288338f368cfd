#pragma once

#include "state/stores/AchievementStore.h"
#include "state/stores/BannerStore.h"
#include "state/stores/ChallengeStore.h"
#include "state/stores/CharacterChoiceStore.h"
#include "state/stores/FileStore.h"
#include "state/stores/GameIntroStore.h"

// Gives access to all stores of the player's progress: `LocalRepositories::Instance().GetChallengeStore().IsGotOver(...)`.
class LocalRepositories {
 public:
  static LocalRepositories& Instance() {
    static LocalRepositories instance;
    return instance;
  }

  ChallengeStore& GetChallengeStore() { return challengeStore; }
  AchievementStore& GetAchievementStore() { return achievementStore; }
  BannerStore& GetBannerStore() { return bannerStore; }
  CharacterChoiceStore& GetCharacterChoiceStore() { return characterChoiceStore; }
  FileStore& GetFileStore() { return fileStore; }
  GameIntroStore& GetGameIntroStore() { return gameIntroStore; }

 private:
  ChallengeStore challengeStore;
  AchievementStore achievementStore;
  BannerStore bannerStore;
  CharacterChoiceStore characterChoiceStore;
  FileStore fileStore;
  GameIntroStore gameIntroStore;
};
