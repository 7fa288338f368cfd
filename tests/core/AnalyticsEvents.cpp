#include "core/AnalyticsEvents.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/platform/Fakes.h"

using testing::ElementsAre;

namespace {

class AnalyticsEventsTest : public TestGame {};

TEST_F(AnalyticsEventsTest, EachReportSendsItsEvent) {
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
  std::vector<std::string> lines;
  for (const auto& [event, values] : dynamic_cast<FakeAnalytics&>(*game->platform.analytics).sent) {
    lines.push_back(event);
    for (const auto& [name, value] : values) lines.back() += " " + name + "=" + value;
  }
  EXPECT_THAT(
      lines,
      ElementsAre("design id=ICustomGameEvent:OnCollectedAchievement:a", "progression id=song_index_0 status=start",
                  "progression id=song_index_0 score=0 status=complete", "progression id=song_index_0 score=7 status=fail",
                  "design id=BannerAds:Click-b", "design id=IChallengeEvent:OnStartedChallenge:c:g",
                  "design id=IChallengeEvent:OnChallengeCollected:c:g", "design id=IChallengeEvent:OnWatchAdsToGetOver:c:g",
                  "design id=IChallengeEvent:OnWatchAdsToPlay:c:g", "design id=IChallengeEvent:OnChallengeFailed:c:g",
                  "design id=IChallengeEvent:OnBrokeChallenge:c:g:playing",
                  "design id=IChallengeEvent:OnBrokeChallenge:::endGame"));
}

}  // namespace
