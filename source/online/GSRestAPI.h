#pragma once

#include "core/Singleton.h"
#include "engine/outside/Http.h"

// The way to the backend: a question as JSON, and whatever it answers.
class GSRestAPI : public PersistentSingleton<GSRestAPI> {
 public:
  using OnReply = std::function<void(const HttpReply&)>;

  // One of the two is called, once. A server that answers with an error has answered. `backupObject` names a file on the
  // backup server that is to be read in place of asking the backend.
  void GetRequest(std::string json, OnReply successCallback, std::function<void()> failCallback,
                  std::string backupObject = {}) {
    Run(Ask(std::move(json), std::move(successCallback), std::move(failCallback), std::move(backupObject)));
  }
  // The same, for whoever wants to hear nothing more once it has gone itself.
  static Routine Ask(std::string json, OnReply successCallback, std::function<void()> failCallback,
                     std::string backupObject = {});

  static void Describe(Type<GSRestAPI>&) {}
};
