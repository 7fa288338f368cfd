#include "online/GSRestAPI.h"

#include "engine/platform/PlatformServices.h"
#include "online/Servers.h"

Routine GSRestAPI::SendRequest(std::string json, OnReply successCallback, std::function<void()> failCallback,
                               std::string backupObject) {
  const Servers& servers = Servers::Get();
  const bool isBackup = !backupObject.empty();
  const HttpReply reply =
      co_await engine->platform.http->Send({.address = isBackup ? servers.backup + "/" + backupObject : servers.Backend(),
                                            .method = isBackup ? "GET" : "POST",
                                            .headers = {{"Content-Type", "application/json;charset=utf-8"}},
                                            .body = json});
  if (reply.HasArrived()) co_return successCallback(reply);
  Log::Warning("Error While Sending: {}", reply.error);
  if (failCallback) failCallback();
}
REGISTER_TYPE(GSRestAPI);
