#pragma once

#include <memory>
#include <string>

#include "state/AchievementConditions.h"

// An event in a song, such as a win, to which achievements and challenges can react. GameActivityCenter delivers it to them.
class IGameActivity {
 public:
  virtual ~IGameActivity() = default;
  virtual const std::string& Id() const = 0;
  virtual std::unique_ptr<IAchievementCondition> GetCondition() const = 0;  // data that achievements and challenges check
  virtual bool IsAlwaysConsumed() const = 0;  // true: an activity without a handler is dropped; false: it stays queued
};

class GameActivity : public IGameActivity {
 public:
  GameActivity();
  const std::string& Id() const final { return id; }
  bool IsAlwaysConsumed() const override { return false; }

 private:
  const std::string id;
};

// The base class of activities whose only data is a PlayResult, the result of a song.
template <class Condition>
class ResultActivity : public GameActivity {
 public:
  explicit ResultActivity(std::shared_ptr<PlayResult> playResult) : playResult(std::move(playResult)) {}
  const std::shared_ptr<PlayResult>& GetPlayResult() const { return playResult; }
  std::unique_ptr<IAchievementCondition> GetCondition() const override { return std::make_unique<Condition>(playResult); }

 private:
  const std::shared_ptr<PlayResult> playResult;
};

// Sent when the player has won a song.
class FinishedGameActivity : public ResultActivity<SongResultCondition> {
 public:
  using ResultActivity::ResultActivity;
};

// Sent when the player has lost a song.
class GameOverActivity : public ResultActivity<SongResultCondition> {
 public:
  using ResultActivity::ResultActivity;
  bool IsAlwaysConsumed() const override { return true; }
};

// Sent whenever the result of a running challenge song changes.
class ChallengeLiveUpdateActivity : public ResultActivity<LiveResultCondition> {
 public:
  using ResultActivity::ResultActivity;
};

// Sent when the goal of a challenge can no longer be reached.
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

// Sent when an animation has raised an ActionEvent.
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
