#include "state/GameActivityCenter.h"

#include <algorithm>
#include <map>

#include "engine/Engine.h"
#include "state/LevelController.h"

static std::map<std::type_index, std::vector<std::type_index>>& HandledActivities() {
  static std::map<std::type_index, std::vector<std::type_index>> activities;
  return activities;
}

HandlesActivityAttribute::HandlesActivityAttribute(std::type_index handler, std::vector<std::type_index> activityTypes) {
  HandledActivities()[handler] = std::move(activityTypes);
}

bool HandlesActivityAttribute::CanHandle(const IActivityHandler& handler, const IGameActivity& activity) {
  const auto found = HandledActivities().find(typeid(handler));
  return found != HandledActivities().end() && std::ranges::count(found->second, std::type_index(typeid(activity))) > 0;
}

ActivityHandler::ActivityHandler() : id(engine->random.Uuid()) {}

// While the game is closing, Instance() is null, and handlers neither register nor unregister.
void ActivityHandler::OnStart() {
  if (const auto center = GameActivityCenter::Instance()) center->Register(*this);
}
void ActivityHandler::OnDestroy() {
  if (const auto center = GameActivityCenter::Instance()) center->Unregister(*this);
}

void GameActivityCenter::Register(IActivityHandler& handler) {
  Log::Info("REGISTER HANDLER: {}", handler.Id());
  const auto isSame = [&](const Ref<IActivityHandler>& other) { return other && other->Id() == handler.Id(); };
  if (std::ranges::any_of(handlers, isSame)) {
    Log::Warning("Handler type: {} is existing", ClassName(handler));
    return;
  }
  Log::Info("REGISTER HANDLER: {}, act: {}", ClassName(handler), activities.size());
  handlers.push_back(handler);
}

void GameActivityCenter::Unregister(const IActivityHandler& handler) {
  Log::Info("UNREGISTER HANDLER: {}", handler.Id());
  std::erase_if(handlers, [&](const auto& other) { return !other || other->Id() == handler.Id(); });
}

// Adds an activity to the queue. Ignores activities in songs that players have added themselves.
void GameActivityCenter::PushActivity(std::shared_ptr<IGameActivity> activity) {
  if (LevelController::ins && LevelController::ins->customSongData) return;
  const std::string name = ClassName(*activity);
  if (std::ranges::any_of(activities, [&](const auto& other) { return other->Id() == activity->Id(); }))
    Log::Warning("Double activity: {}", activity->Id());
  else
    activities.push_back(std::move(activity));
  Log::Info("PushActivity, {}, handler: {}", name, handlers.size());
}

// Activities that are pushed during the delivery wait for the next frame.
void GameActivityCenter::OnUpdate() {
  if (activities.empty() || handlers.empty()) return;
  const auto queued = activities;
  std::vector<std::shared_ptr<IGameActivity>> consumed;
  for (const auto& activity : queued)
    if (Deliver(*activity)) consumed.push_back(activity);
  if (consumed.empty()) return;  // none of the activities has a handler yet, so they all stay queued
  Log::Info("HANDLED: {}", consumed.size());
  std::erase_if(activities, [&](const auto& activity) { return std::ranges::count(consumed, activity) > 0; });
}

// If a handler throws an error, the others are still called, and the activity isn't delivered again.
bool GameActivityCenter::Deliver(IGameActivity& activity) {
  std::vector<Ref<IActivityHandler>> takers;
  std::string names;
  for (const Ref<IActivityHandler>& handler : handlers) {
    if (!handler || !HandlesActivityAttribute::CanHandle(*handler, activity)) continue;
    takers.push_back(handler);
    names += (names.empty() ? "" : ", ") + ClassName(*handler);
  }
  if (takers.empty() && !activity.IsAlwaysConsumed()) return false;
  Log::Info("HANDLER: {}", names);
  for (const Ref<IActivityHandler>& handler : takers) {
    if (!handler) continue;
    Log::Info("HANDLER: START {}", handler->Id());
    TryCall(*this, [&] { handler->Handle(activity); });
    if (handler) Log::Info("HANDLER: END {}", handler->Id());
  }
  return true;
}

template class Singleton<GameActivityCenter>;
