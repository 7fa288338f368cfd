#include "online/NetworkConnectionStatus.h"

#include "engine/Engine.h"
#include "engine/platform/PlatformServices.h"
#include "online/Servers.h"

static constexpr double LONGEST_WAIT = 5;  // seconds; short, because players may be waiting for a song to start

HttpExchange NetworkConnectionStatus::Look() {
  return engine->platform.http->Send({.address = Servers::Get().checkNetworkURL, .mostSeconds = LONGEST_WAIT});
}

Routine NetworkConnectionStatus::CheckNetworkRoutine(Callback<bool> callback) {
  const HttpReply reply = co_await Look();
  callback(reply.IsSuccess());
}

void NetworkConnectionStatus::OnUpdate() {
  if (!isActive) return;
  currentTime += engine->clock.delta;
  if (currentTime <= checkNetworkTime) return;
  Run(PeriodicCheck());
  currentTime = 0;
}

Routine NetworkConnectionStatus::PeriodicCheck() {
  const HttpReply reply = co_await Look();
  numberError = reply.IsSuccess() ? 0 : numberError + 1;
  isConnected = numberError < checkNetworkCount;
  if (isConnected) co_return;
  Log::Info("CHECKED NETWORK ERROR :: PING URL {}", Servers::Get().checkNetworkURL);
  isActive = false;
}

void NetworkConnectionStatus::Describe(Type<NetworkConnectionStatus>& type) {
  type.Field("checkNetworkTime", &NetworkConnectionStatus::checkNetworkTime)
      .Field("checkNetworkCount", &NetworkConnectionStatus::checkNetworkCount)
      .Field("activeOnEnable", &NetworkConnectionStatus::activeOnEnable)
      .Action("SetActive", &NetworkConnectionStatus::SetActive);
}
REGISTER_TYPE(NetworkConnectionStatus);
