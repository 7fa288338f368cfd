#include "core/AnalyticsEvents.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/outside/Outside.h"

using testing::ElementsAre;

namespace {

std::vector<std::string> sent;

struct Recorder : Analytics {
  void Send(const std::string& event, const std::map<std::string, std::string>& values) override {
    std::string line = event;
    for (const auto& [name, value] : values) line += " " + name + "=" + value;
    sent.push_back(line);
  }
};

class AnalyticsEventsTest : public TestGame {};

TEST_F(AnalyticsEventsTest, EachMomentHasItsText) {
  sent.clear();
  game->outside.analytics = std::make_unique<Recorder>();
  const AnalyticsEvents& events = AnalyticsEvents::Instance();
  events.GameEvents.OnCollectedAchievement("a");
  events.GameEvents.OnProgressionStart("song_index_0");
  events.GameEvents.OnProgressionComplete("song_index_0", 0);
  events.GameEvents.OnProgressionFail("song_index_0", 7);
  events.BannerAdsEvents.OnBannerClicked("b");
  const ChallengeEventReporter& challenge = events.ChallengeEvents;
  challenge.OnStartedChallenge("c", "g");
  challenge.OnChallengeCollected("c", "g");
  challenge.OnWatchAdsToGetOver("c", "g");
  challenge.OnWatchAdsToPlay("c", "g");
  challenge.OnChallengeFailed("c", "g");
  challenge.OnBrokeChallengeWhilePlaying("c", "g");
  challenge.OnBrokeChallengeAtEndGame("", "");
  EXPECT_THAT(
      sent,
      ElementsAre("design id=ICustomGameEvent:OnCollectedAchievement:a", "progression id=song_index_0 status=start",
                  "progression id=song_index_0 score=0 status=complete", "progression id=song_index_0 score=7 status=fail",
                  "design id=BannerAds:Click-b", "design id=IChallengeEvent:OnStartedChallenge:c:g",
                  "design id=IChallengeEvent:OnChallengeCollected:c:g", "design id=IChallengeEvent:OnWatchAdsToGetOver:c:g",
                  "design id=IChallengeEvent:OnWatchAdsToPlay:c:g", "design id=IChallengeEvent:OnChallengeFailed:c:g",
                  "design id=IChallengeEvent:OnBrokeChallenge:c:g:playing",
                  "design id=IChallengeEvent:OnBrokeChallenge:::endGame"));
}

}  // namespace
