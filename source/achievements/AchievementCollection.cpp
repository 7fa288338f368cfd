#include "achievements/AchievementCollection.h"

#include <set>

#include "achievements/SongFilter.h"
#include "engine/Engine.h"
#include "tuning/FeatureToggle.h"
#include "tuning/GameConstants.h"
#include "tuning/RemoteConfig.h"

// --- modes that the story unlocks ------------------------------------------------------------------------------------

namespace {

struct UnlockableMode {
  const char* id;  // saved with the player's progress, so it must never change
  const char* name;
  const int& week;  // the game mode is unlocked when the player completes this week of the story
  FeatureToggle toggle;
};

const UnlockableMode UNLOCKABLE_MODES[] = {
    {"TwoBoppelModeAchievement", "Two Boppel", GameConstants::TWO_BOPPEL_MODE_UNLOCK_WEEK, FeatureToggle::TWO_BOPPEL_MODE},
    {"ShottingModeAchievement", "Shooting", GameConstants::SHOOTING_MODE_UNLOCK_WEEK, FeatureToggle::SHOOTING_GAME_MODE},
    {"SkipballModeAchievement", "Skipball", GameConstants::SKIPBALL_MODE_UNLOCK_WEEK, FeatureToggle::SKIPBALL_MODE},
    {"ChallengeAchievement", "Challenge", GameConstants::CHALLENGE_MODE_UNLOCK_WEEK, FeatureToggle::CHALLENGE_MODE},
    {"NodeUpModeAchievement", "Note Up", GameConstants::NOTE_UP_MODE_UNLOCK_WEEK, FeatureToggle::NOTE_UP_MODE}};

std::shared_ptr<BaseAchievement> AchievementFor(const UnlockableMode& mode) {
  auto achievement = std::make_shared<GeneralAchievement>();
  achievement->show = false;
  achievement->id = mode.id;
  achievement->icon = engine->resources.Load<Sprite>("achievements/unlock_mode_icon");
  achievement->title = fmt::format("{} mode is unlocked", mode.name);
  achievement->content = fmt::format("You unlock {} mode! Let's enjoy!", mode.name);
  achievement->filters = {StoryModeWeekFilter::Cleared(mode.week)};
  return achievement;
}

}  // namespace

// --- all achievements ------------------------------------------------------------------------------------------------

// Returns the achievements for unlocking game modes, and then all others. If a remote value has switched a mode off, its
// achievement is left out.
AchievementCollection::Achievements AchievementCollection::AllAchievements() const {
  Achievements all;
  for (const UnlockableMode& mode : UNLOCKABLE_MODES)
    if (RemoteConfig::GetRemoteInt(std::string(EnumDescription(mode.toggle)), 1) > 0) all.push_back(AchievementFor(mode));
  all.insert(all.end(), allAchievements.begin(), allAchievements.end());
  return all;
}

AchievementCollection::Achievements AchievementCollection::UncollectedAchievements() const {
  Achievements uncollected = AllAchievements();
  std::erase_if(uncollected, [](const auto& achievement) { return achievement->Collected(); });
  return uncollected;
}

// If checking an achievement throws, logs the error and returns false, so that the others are still checked.
static bool IsAchieved(BaseAchievement& achievement, const IGameActivity& activity) {
  try {
    return achievement.Match(activity);
  } catch (const std::exception& error) {
    Log::Error("achievement {}: {}", achievement.id, error.what());
    return false;
  }
}

AchievementCollection::Achievements AchievementCollection::Match(const IGameActivity& activity) const {
  Achievements achieved;
  for (const auto& achievement : UncollectedAchievements())
    if (IsAchieved(*achievement, activity)) achieved.push_back(achievement);
  return achieved;
}

// --- data ------------------------------------------------------------------------------------------------------------

// Removes achievements that couldn't be read. Of several achievements with the same id, keeps only the first, because
// achievements are saved by id.
bool AchievementCollection::Validate(const Reader& reader) {
  std::set<std::string> ids;
  for (const UnlockableMode& mode : UNLOCKABLE_MODES) ids.insert(mode.id);
  std::erase_if(allAchievements, [&](const auto& achievement) {
    const bool isSecond = achievement && !ids.insert(achievement->id).second;
    if (isSecond) reader.ReportError(fmt::format("there are two achievements with the id \"{}\"", achievement->id));
    return !achievement || isSecond;
  });
  return true;
}

void AchievementCollection::Describe(Type<AchievementCollection>& type) {
  type.Field("allAchievements", &AchievementCollection::allAchievements);
}
REGISTER_TYPE(AchievementCollection);
