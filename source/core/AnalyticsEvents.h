#pragma once

#include <string>

// Reports songs that start, end or are lost, and new achievements.
class GameEventReporter {
 public:
  void OnCollectedAchievement(const std::string& achievementId) const;
  void OnProgressionStart(const std::string& song) const;
  void OnProgressionComplete(const std::string& song, int score) const;
  void OnProgressionFail(const std::string& song, int score) const;
};

class BannerAdsEventReporter {
 public:
  void OnBannerClicked(const std::string& adsId) const;
};

// Reports what happens in a challenge, with the id of the challenge and the id of the goal that the player has chosen.
class ChallengeEventReporter {
 public:
  using Id = const std::string&;
  void OnStartedChallenge(Id challenge, Id goal) const { Send("OnStartedChallenge", challenge, goal); }
  void OnChallengeCollected(Id challenge, Id goal) const { Send("OnChallengeCollected", challenge, goal); }
  void OnWatchAdsToGetOver(Id challenge, Id goal) const { Send("OnWatchAdsToGetOver", challenge, goal); }
  void OnWatchAdsToPlay(Id challenge, Id goal) const { Send("OnWatchAdsToPlay", challenge, goal); }
  void OnChallengeFailed(Id challenge, Id goal) const { Send("OnChallengeFailed", challenge, goal); }
  void OnBrokeChallengeWhilePlaying(Id challenge, Id goal) const { Send("OnBrokeChallenge", challenge, goal, ":playing"); }
  void OnBrokeChallengeAtEndGame(Id challenge, Id goal) const { Send("OnBrokeChallenge", challenge, goal, ":endGame"); }

 private:
  void Send(const char* moment, Id challenge, Id goal, const char* when = "") const;
};

// Holds all reporters: AnalyticsEvents::Instance().GameEvents.OnProgressionStart("song_index_3")
class AnalyticsEvents {
 public:
  static const AnalyticsEvents& Instance();

  const GameEventReporter GameEvents;
  const BannerAdsEventReporter BannerAdsEvents;
  const ChallengeEventReporter ChallengeEvents;
};
