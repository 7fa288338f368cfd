#include "challenges/ChallengeRoadMap.h"

#include <algorithm>
#include <set>

#include "core/AnalyticsEvents.h"

// Returns true if any goal has been passed: one is enough to open the next challenges.
bool BaseChallenge::IsGotOver() const {
  return std::ranges::any_of(challengeAchievements, [this](const auto& goal) { return goal->IsGotOver(id); });
}

void BaseChallenge::SetPlaying(ChallengeAchievement& goal) {
  PlayingChallenge = this;
  PlayingChallengeAchievement = goal;
}

bool BaseChallenge::IsBroke(const PlayResult& playResult) const {
  return PlayingChallengeAchievement && PlayingChallengeAchievement->IsBroke(playResult);
}

bool BaseChallenge::Match(const IGameActivity& activity) {
  if (!PlayingChallengeAchievement || !PlayingChallengeAchievement->Match(activity)) return false;
  PlayingChallengeAchievement->MarkGotOver(id);
  AnalyticsEvents::Instance().ChallengeEvents.OnChallengeCollected(id, PlayingChallengeAchievement->id);
  return true;
}

BaseChallenge* ChallengeRoadMap::Find(const std::string& id) const {
  const auto found = std::ranges::find(challenges, id, &BaseChallenge::id);
  return found == challenges.end() ? nullptr : found->get();
}

// --- data ------------------------------------------------------------------------------------------------------------

bool BaseChallenge::Validate(const Reader& reader) {
  const bool isKey = !id.empty() && id.find('_') == id.npos;
  if (!isKey)
    reader.ReportError("a challenge needs an id without \"_\", which separates the ids of challenge and goal when saved");
  std::erase(challengeAchievements, nullptr);
  return isKey;
}

static bool Leads(const BaseChallenge& from, const BaseChallenge& to) {
  return &from == &to || std::ranges::any_of(from.nextChallenges, [&](const auto& next) { return Leads(*next, to); });
}

// Checks the links between the challenges. Drops links to challenges that don't exist, and links that would form a loop.
// Also reports each challenge that no link leads to.
bool ChallengeRoadMap::Validate(const Reader& reader) {
  std::set<std::string> ids;  // ids of the challenges that no link has led to so far
  std::erase_if(challenges, [&](const auto& challenge) {
    const bool isSecond = challenge && !ids.insert(challenge->id).second;
    if (isSecond) reader.ReportError(fmt::format("there are two challenges with the id \"{}\"", challenge->id));
    return !challenge || isSecond;
  });
  if (!ids.erase(start)) {
    reader.ReportError(fmt::format("the first challenge, \"{}\", doesn't exist", start));
    return false;
  }
  for (const auto& challenge : challenges)
    for (const std::string& id : challenge->nextIds) {
      BaseChallenge* next = Find(id);
      if (next && !Leads(*next, *challenge)) {
        challenge->nextChallenges.emplace_back(next);
        ids.erase(id);
      } else {
        reader.ReportError(
            fmt::format("{} leads to \"{}\", which {}", challenge->id, id, next ? "leads back to it" : "doesn't exist"));
        ids.clear();  // no reports of unreachable challenges: this wrong link may have been meant for them
      }
    }
  for (const std::string& id : ids) reader.ReportError(fmt::format("no challenge leads to \"{}\"", id));
  return true;
}

void BaseChallenge::Describe(Type<BaseChallenge>& type) {
  type.Field("id", &BaseChallenge::id)
      .Field("challengeAchievements", &BaseChallenge::challengeAchievements)
      .Field("nextChallenges", &BaseChallenge::nextIds);
}
void ChallengeRoadMap::Describe(Type<ChallengeRoadMap>& type) {
  type.Field("start", &ChallengeRoadMap::start).Field("challenges", &ChallengeRoadMap::challenges);
}
REGISTER_TYPE(GeneralChallenge);
REGISTER_TYPE(EmptyChallenge);
REGISTER_TYPE(ChallengeRoadMap);
