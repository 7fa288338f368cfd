#pragma once

#include <memory>
#include <string>
#include <typeindex>
#include <vector>

#include "core/Singleton.h"
#include "state/GameActivity.h"

// Somebody who wants to hear of activities: a component that registers when it starts and unregisters when it goes. Its .cpp
// says which kinds it takes:
//
//   HANDLES_ACTIVITIES(AchievementEventHandler, FinishedGameActivity, GameOverActivity);
//
// That counts for this very class, and neither for classes made from it nor for activities made from those.
class IActivityHandler {
 public:
  virtual ~IActivityHandler() = default;
  virtual const std::string& Id() const = 0;  // its own for each object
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

// Hears of them for as long as it lives.
class ActivityHandler : public Component, public IActivityHandler {
 public:
  ActivityHandler();
  const std::string& Id() const final { return id; }

  void OnStart() override;
  void OnDestroy() override;

 private:
  const std::string id;
};

// Between those who play and those who judge. What is pushed is delivered once a frame, in order, to all who want it, and is
// gone then; what nobody wants yet waits, across scenes.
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
