#pragma once

class IGameActivity;
class PlayResult;

// The interface of a challenge, for code of lower layers, which can't include BaseChallenge.
class IChallenge {
 public:
  virtual ~IChallenge() = default;
  virtual bool IsBroke(const PlayResult& playResult) const = 0;  // true if the current goal can't be reached any more
  virtual bool Match(const IGameActivity& activity) = 0;         // true if the current goal has been reached
};
