#pragma once

class IGameActivity;
class PlayResult;

// A challenge, for those who need not know how it is made.
class IChallenge {
 public:
  virtual ~IChallenge() = default;
  virtual bool IsBroke(const PlayResult& playResult) const = 0;  // the goal being played can't be reached any more
  virtual bool Match(const IGameActivity& activity) = 0;         // it has been reached
};
