#pragma once

#include "engine/scene/Routine.h"

// Asks the player for a few words in the store.
class IReviewRequester {
 public:
  virtual ~IReviewRequester() = default;
  virtual Routine RequestReview() = 0;  // the game goes on meanwhile, whatever comes of it
};

class PlayStoreReviewRequester : public IReviewRequester, public Referable {
 public:
  Routine RequestReview() override;
};

// Asks nobody.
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
