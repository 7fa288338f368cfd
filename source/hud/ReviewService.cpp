#include "hud/ReviewService.h"

#include <optional>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/platform/PlatformServices.h"

ReviewService& ReviewService::Instance() {
  static ReviewService service;
  return service;
}

Routine PlayStoreReviewRequester::RequestReview() {
  Log::Info("START TO REQUEST REVIEWING");
  const auto answer = std::make_shared<std::optional<bool>>();
  engine->platform.review->Ask({this, [answer](bool asked) { *answer = asked; }});
  co_await Until([answer] { return answer->has_value(); });
  const char* outcome = **answer ? "NoError" : "ErrorRequestingFlow";
  Log::Info("START TO REQUEST REVIEWING 2: {}", outcome);
  if (**answer)
    Log::Info("START TO REQUEST REVIEWING 3: {}", outcome);
  else
    Log::Error("{}", outcome);
}

Routine NullReviewRequester::RequestReview() { co_await NextFrame(); }
