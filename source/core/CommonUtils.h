#pragma once

#include <functional>
#include <string>

#include "engine/scene/SceneObject.h"

namespace CommonUtils {

// Returns the template with this name, or null. Each template is loaded only once; PreloadObject loads it in advance.
SceneObject* GetCachedObject(const std::string& name);
void PreloadObject(const std::string& name);
// Returns null if there is no template with this name.
SceneObject* InstantiateCached(const std::string& name, glm::vec3 position, glm::vec3 rotation);

// Like FindChildByName, searches the object itself and all objects below it, even hidden ones.
template <class T>
T* FindComponentInChildren(const SceneObject& object) {
  return object.GetBelow<T>(SceneObject::Search::ALL);
}
SceneObject* FindChildByName(SceneObject& object, const std::string& name);
void StretchToParent(SceneObject& element);

// Dates and numbers
Date ParseDate(const std::string& text);  // reads the format of FormatDate; returns January 1 of year 1 if that fails
int64_t ToEpochSeconds(const Date& date);
double ToEpochSecondsExact(const Date& date);
Date FromEpochSeconds(double seconds);
std::string FormatWholeNumber(int64_t number);
bool IsInternetReachable();

// Calls `action`, unless it is empty. WaitAndInvoke and InvokeNextFrame do so after a delay.
template <class... Args>
void InvokeSafe(const std::function<void(Args...)>& action, std::type_identity_t<Args>... args) {
  if (action) action(args...);
}
Routine WaitAndInvoke(std::function<void()> action, float time);
Routine InvokeNextFrame(std::function<void()> action);

}  // namespace CommonUtils
