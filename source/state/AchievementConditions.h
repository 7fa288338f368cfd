#pragma once

#include <memory>

#include "state/ActionEvent.h"
#include "state/IChallenge.h"
#include "state/PlayResult.h"

// The data that achievements and challenges check, such as the result of a song. GameController updates the `playResult`
// object while the song runs, so its values can still change.
class IAchievementCondition {
 public:
  virtual ~IAchievementCondition() = default;
};

struct SongResultCondition : IAchievementCondition {
  explicit SongResultCondition(std::shared_ptr<PlayResult> playResult) : playResult(std::move(playResult)) {}
  const std::shared_ptr<PlayResult> playResult;
};

struct LiveResultCondition : IAchievementCondition {
  explicit LiveResultCondition(std::shared_ptr<PlayResult> playResult) : playResult(std::move(playResult)) {}
  // Creates an object with a new PlayResult, which has no hits or misses yet.
  static LiveResultCondition Create() { return LiveResultCondition(std::make_shared<PlayResult>()); }
  const std::shared_ptr<PlayResult> playResult;
};

struct ChallengeResultCondition : IAchievementCondition {
  ChallengeResultCondition(std::shared_ptr<PlayResult> playResult, Ref<IChallenge> challenge)
      : playResult(std::move(playResult)), challenge(challenge) {}
  const std::shared_ptr<PlayResult> playResult;
  const Ref<IChallenge> challenge;
};

struct ActionEventCondition : IAchievementCondition {
  explicit ActionEventCondition(Ref<ActionEvent> actionEvent) : actionEvent(actionEvent) {}
  const Ref<ActionEvent> actionEvent;
};
