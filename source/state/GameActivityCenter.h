#pragma once

#include <memory>
#include <string>
#include <typeindex>
#include <vector>

#include "core/Singleton.h"
#include "state/GameActivity.h"

// An object that handles activities (events in a song), once it is registered with GameActivityCenter. The .cpp file of a
// derived class lists the classes of activities to handle:
//
//   HANDLES_ACTIVITIES(AchievementEventHandler, FinishedGameActivity, GameOverActivity);
//
// The list only applies to exactly these classes, not to classes derived from them.
class IActivityHandler {
 public:
  virtual ~IActivityHandler() = default;
  virtual const std::string& Id() const = 0;  // unique for each object
  virtual void Handle(IGameActivity& activity) = 0;
};

class HandlesActivityAttribute {
 public:
  HandlesActivityAttribute(std::type_index handler, std::vector<std::type_index> activityTypes);
  static bool CanHandle(const IActivityHandler& handler, const IGameActivity& activity);
};

template <class Handler, class... Activities>
HandlesActivityAttribute HandlesActivities() {
  return {typeid(Handler), {typeid(Activities)...}};
}
#define HANDLES_ACTIVITIES(HANDLER, ...) \
  static const HandlesActivityAttribute handledBy##HANDLER = HandlesActivities<HANDLER, __VA_ARGS__>()

// A component that handles activities. It registers itself when it starts, and unregisters itself when it is destroyed.
class ActivityHandler : public Component, public IActivityHandler {
 public:
  ActivityHandler();
  const std::string& Id() const final { return id; }

  void OnStart() override;
  void OnDestroy() override;

 private:
  const std::string id;
};

// Delivers activities to achievements and challenges. Once a frame, each activity in the queue goes to all handlers of its
// kind. An activity without a handler stays queued, even when the scene changes, unless IsAlwaysConsumed returns true.
class GameActivityCenter : public Singleton<GameActivityCenter> {
 public:
  void Register(IActivityHandler& handler);
  void Unregister(const IActivityHandler& handler);
  void PushActivity(std::shared_ptr<IGameActivity> activity);

  void OnUpdate() override;

 private:
  bool Deliver(IGameActivity& activity);

  std::vector<std::shared_ptr<IGameActivity>> activities;
  std::vector<Ref<IActivityHandler>> handlers;
};
extern template class Singleton<GameActivityCenter>;
