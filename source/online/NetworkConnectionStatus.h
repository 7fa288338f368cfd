#pragma once

#include "engine/base/Callback.h"
#include "engine/platform/Http.h"
#include "engine/scene/Component.h"
#include "tuning/GameConstants.h"

// Checks whether the network can be reached, either at each call of checkNetwork or at intervals. In a scene without this
// component, callers assume that the network can be reached.
class NetworkConnectionStatus : public Component {
 public:
  static inline Ref<NetworkConnectionStatus> ins;
  static inline bool isNeededToPlay = GameConstants::CHECK_NETWORK_BEFORE_PLAY == 1;  // true: songs need a network to start

  bool isActive = false;  // true: checks the network at intervals
  bool isConnected = true;
  float checkNetworkTime = 30;  // seconds between two checks
  int checkNetworkCount = 3;    // after this many failed checks in a row, isConnected is false and the checks stop
  bool activeOnEnable = false;

  void checkNetwork(Callback<bool> callback) { Run(CheckNetworkRoutine(std::move(callback))); }
  void SetActive(bool value) { isActive = value; }

  void OnEnable() override { isActive = isActive || activeOnEnable; }
  void OnStart() override { ins = this; }
  void OnUpdate() override;
  static void Describe(Type<NetworkConnectionStatus>& type);

 private:
  static HttpExchange Look();
  Routine CheckNetworkRoutine(Callback<bool> callback);
  Routine PeriodicCheck();

  float currentTime = 0;
  int numberError = 0;  // failed checks in a row
};
