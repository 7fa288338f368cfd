#include "core/Singleton.h"

namespace SingletonLog {

void Quitting(std::string_view type) {
  Log::Warning("[Singleton] Instance '{}' already destroyed on application quit. Won't create again - returning null.",
               type);
}

void Duplicate() {
  Log::Error(
      "[Singleton] Something went really wrong  - there should never be more than 1 singleton! "
      "Reopening the scene might fix it.");
}

void Found(const SceneObject& object) { Log::Info("[Singleton] Using instance already created: {}", object.name); }

void Created(std::string_view type, const SceneObject& object) {
  Log::Info("[Singleton] An instance of {} is needed in the scene, so '{}' was created with KeepAcrossScenes.", type,
            object.name);
}

}  // namespace SingletonLog
