#pragma once

#include "engine/base/Answer.h"
#include "engine/outside/Http.h"
#include "engine/scene/Component.h"
#include "tuning/GameConstants.h"

// Whether the network can be reached: asked for now and then, or watched all the time. Whoever finds no watcher takes it
// for reachable.
class NetworkConnectionStatus : public Component {
 public:
  static inline Ref<NetworkConnectionStatus> ins;
  static inline bool isNeededToPlay = GameConstants::CHECK_NETWORK_BEFORE_PLAY == 1;  // no song begins without

  bool isActive = false;  // it watches
  bool isConnected = true;
  float checkNetworkTime = 30;  // seconds from one look to the next
  int checkNetworkCount = 3;    // after so many in vain the network is lost, and nobody looks any more
  bool activeOnEnable = false;

  void checkNetwork(Answer<bool> callback) { Run(CheckNetworkRoutine(std::move(callback))); }
  void SetActive(bool value) { isActive = value; }

  void OnEnable() override { isActive = isActive || activeOnEnable; }
  void OnStart() override { ins = this; }
  void OnUpdate() override;
  static void Describe(Type<NetworkConnectionStatus>& type);

 private:
  static HttpExchange Look();
  Routine CheckNetworkRoutine(Answer<bool> callback);
  Routine PeriodicCheck();

  float currentTime = 0;
  int numberError = 0;  // in a row
};
