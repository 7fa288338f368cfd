#pragma once

#include "core/Singleton.h"
#include "engine/platform/Http.h"

// Sends JSON requests to the game's backend.
class GSRestAPI : public PersistentSingleton<GSRestAPI> {
 public:
  using OnReply = std::function<void(const HttpReply&)>;

  // Sends `json` to the backend. If `backupObject` is set, loads the file of that name from the backup server instead. Calls
  // exactly one of the two callbacks. Any reply counts as a success, even with an error status.
  void GetRequest(std::string json, OnReply successCallback, std::function<void()> failCallback,
                  std::string backupObject = {}) {
    Run(SendRequest(std::move(json), std::move(successCallback), std::move(failCallback), std::move(backupObject)));
  }
  // Like GetRequest, but the caller runs the returned routine on its own component. If that component is destroyed, no
  // callback is called.
  static Routine SendRequest(std::string json, OnReply successCallback, std::function<void()> failCallback,
                             std::string backupObject = {});

  static void Describe(Type<GSRestAPI>&) {}
};
