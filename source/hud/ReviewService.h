#pragma once

#include "engine/scene/Routine.h"

// Asks the player to review the game in the store.
class IReviewRequester {
 public:
  virtual ~IReviewRequester() = default;
  virtual Routine RequestReview() = 0;  // the game doesn't wait for the player's answer
};

class PlayStoreReviewRequester : public IReviewRequester, public Referable {
 public:
  Routine RequestReview() override;
};

class NullReviewRequester : public IReviewRequester {
 public:
  Routine RequestReview() override;
};

class ReviewService {
 public:
  static ReviewService& Instance();
  IReviewRequester& Requester() { return requester; }

 private:
  PlayStoreReviewRequester requester;
};
