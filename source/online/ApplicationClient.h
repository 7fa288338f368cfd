#pragma once

#include "online/AdsBannerClient.h"
#include "online/SupporterClient.h"

// The clients of the game's servers. There is one instance for the whole run.
class ApplicationClient : public Component {
 public:
  static constexpr StartRank START_RANK = StartRank::SERVICE;

  static inline Ref<ApplicationClient> Instance;

  SupporterClient supporterClient{*this};
  AdsBannerClient adsBannerClient{*this};

  void OnWake() override;
  static void Describe(Type<ApplicationClient>&) {}
};
