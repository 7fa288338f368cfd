#pragma once

#include <functional>
#include <string>

#include "engine/scene/SceneObject.h"

namespace CommonUtils {

// Templates by name
SceneObject* GetCachedObject(const std::string& name);
void PreloadObject(const std::string& name);
SceneObject* InstantiateCached(const std::string& name, glm::vec3 position,
                               glm::vec3 rotation);  // nothing without a template

// On the object itself or anywhere below it, hidden ones included
template <class T>
T* FindComponentInChildren(const SceneObject& object) {
  return object.GetBelow<T>(SceneObject::Search::ALL);
}
SceneObject* FindChildByName(SceneObject& object, const std::string& name);
void StretchToParent(SceneObject& element);

// Dates and numbers
Date ParseDate(const std::string& text);  // as CommonExtensions::FormatDate writes it; else the first of January of year 1
int64_t ToEpochSeconds(const Date& date);
double ToEpochSecondsExact(const Date& date);
Date FromEpochSeconds(double seconds);
std::string FormatWholeNumber(int64_t number);
bool IsInternetReachable();

// Calls that may be empty
template <class... Args>
void InvokeSafe(const std::function<void(Args...)>& action, std::type_identity_t<Args>... args) {
  if (action) action(args...);
}
Routine WaitAndInvoke(std::function<void()> action, float time);
Routine InvokeNextFrame(std::function<void()> action);

}  // namespace CommonUtils
