#pragma once

#include <memory>
#include <string>

#include "state/AchievementConditions.h"

// Something that happened in play and that others may judge. It travels through the GameActivityCenter.
class IGameActivity {
 public:
  virtual ~IGameActivity() = default;
  virtual const std::string& Id() const = 0;
  virtual std::unique_ptr<IAchievementCondition> GetCondition() const = 0;  // a new one for everybody who asks
  virtual bool IsAlwaysConsumed() const = 0;                                // false: waits until somebody wants it
};

class GameActivity : public IGameActivity {
 public:
  GameActivity();
  const std::string& Id() const final { return id; }
  bool IsAlwaysConsumed() const override { return false; }

 private:
  const std::string id;
};

// The kinds that carry the result of a play.
template <class Condition>
class ResultActivity : public GameActivity {
 public:
  explicit ResultActivity(std::shared_ptr<PlayResult> playResult) : playResult(std::move(playResult)) {}
  const std::shared_ptr<PlayResult>& GetPlayResult() const { return playResult; }
  std::unique_ptr<IAchievementCondition> GetCondition() const override { return std::make_unique<Condition>(playResult); }

 private:
  const std::shared_ptr<PlayResult> playResult;
};

// A song was sung to its end.
class FinishedGameActivity : public ResultActivity<SongResultCondition> {
 public:
  using ResultActivity::ResultActivity;
};

// A song was lost.
class GameOverActivity : public ResultActivity<SongResultCondition> {
 public:
  using ResultActivity::ResultActivity;
  bool IsAlwaysConsumed() const override { return true; }
};

// The running result of a challenge song has changed.
class ChallengeLiveUpdateActivity : public ResultActivity<LiveResultCondition> {
 public:
  using ResultActivity::ResultActivity;
};

// And with it the goal is out of reach.
class ChallengeBrokenActivity : public GameActivity {
 public:
  ChallengeBrokenActivity(Ref<IChallenge> challenge, std::shared_ptr<PlayResult> playResult)
      : challenge(challenge), playResult(std::move(playResult)) {}
  const Ref<IChallenge>& GetChallenge() const { return challenge; }
  const std::shared_ptr<PlayResult>& GetPlayResult() const { return playResult; }
  std::unique_ptr<IAchievementCondition> GetCondition() const override {
    return std::make_unique<ChallengeResultCondition>(playResult, challenge);
  }

 private:
  const Ref<IChallenge> challenge;
  const std::shared_ptr<PlayResult> playResult;
};

// An animation let something happen.
class ActionEventActivity : public GameActivity {
 public:
  explicit ActionEventActivity(Ref<ActionEvent> actionEvent) : actionEvent(actionEvent) {}
  const Ref<ActionEvent>& GetActionEvent() const { return actionEvent; }
  std::unique_ptr<IAchievementCondition> GetCondition() const override {
    return std::make_unique<ActionEventCondition>(actionEvent);
  }

 private:
  const Ref<ActionEvent> actionEvent;
};
