#include "challenges/ChallengeAchievementDetail.h"

#include "ads/AdUnlock.h"
#include "core/AnalyticsEvents.h"
#include "engine/base/Locale.h"
#include "travel/SceneController.h"
#include "ui/ToastManager.h"

void ChallengeAchievementDetail::Show(BaseChallenge& shownChallenge, ChallengeAchievement& goal) {
  challenge = shownChallenge;
  challengeAchievement = goal;
  txtTitle->text = goal.Title();
  txtContent->text = goal.Content();
  txtDescription->text = goal.Description();
  txtDifficulty->text = Locale::Upper(EnumToName(goal.difficultMode));
  face->sprite = goal.songFilter->Icon().value_or(nullptr);
  adsIcon->SetActive(goal.IsGotOverByAds(challenge->id));
  Object().Show();
  onShow.Raise(*challenge, goal);
}

void ChallengeAchievementDetail::OnPlayButtonClicked() {
  if (!challengeAchievement->IsGotOverByAds(challenge->id)) return PlayChallengeAchievement();
  Log::Info("REQUIRE ADS!!!");
  WatchAdOnce(*this, [this] { PlayChallengeAchievement(); }, "");
  AnalyticsEvents::Instance().ChallengeEvents.OnWatchAdsToPlay(challenge->id, challengeAchievement->id);
}

void ChallengeAchievementDetail::PlayChallengeAchievement() {
  const SongPtr song = challengeAchievement->songFilter->GetTargetSong();
  if (!song) return ToastManager::Instance()->showToast("Load asset fail, please try again!");
  challenge->SetPlaying(*challengeAchievement);
  SceneController::Of(*this).StartSongFromList(song, {.difficulty = challengeAchievement->difficultMode});
}

void ChallengeAchievementDetail::Describe(Type<ChallengeAchievementDetail>& type) {
  type.Field("txtTitle", &ChallengeAchievementDetail::txtTitle)
      .Field("txtContent", &ChallengeAchievementDetail::txtContent)
      .Field("txtDescription", &ChallengeAchievementDetail::txtDescription)
      .Field("txtDifficulty", &ChallengeAchievementDetail::txtDifficulty)
      .Field("face", &ChallengeAchievementDetail::face)
      .Field("adsIcon", &ChallengeAchievementDetail::adsIcon)
      .Action("OnPlayButtonClicked", &ChallengeAchievementDetail::OnPlayButtonClicked);
}
REGISTER_TYPE(ChallengeAchievementDetail);
