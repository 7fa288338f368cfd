#include "core/CommonUtils.h"

#include <ifaddrs.h>
#include <net/if.h>

#include <memory>

#include "core/CommonExtensions.h"
#include "core/DelayedCall.h"
#include "engine/base/Locale.h"
#include "engine/files/Resources.h"

static const Date EPOCH = {1970, 1, 1, 0, 0, 0};

namespace CommonUtils {

// Needs no cache of its own, because Resources keeps all loaded templates, and also remembers which ones don't exist.
SceneObject* GetCachedObject(const std::string& name) { return engine->resources.Load<SceneObject>(name); }
void PreloadObject(const std::string& name) { GetCachedObject(name); }

SceneObject* InstantiateCached(const std::string& name, glm::vec3 position, glm::vec3 rotation) {
  const SceneObject* original = GetCachedObject(name);
  if (!original) {
    Log::Error("there is no template \"{}\"", name);
    return nullptr;
  }
  SceneObject& copy = Instantiate(*original, nullptr, position);
  copy.rotation = rotation;
  return &copy;
}

SceneObject* FindChildByName(SceneObject& object, const std::string& name) {
  if (object.name == name) return &object;
  for (const auto& child : object.Children())
    if (SceneObject* found = FindChildByName(*child, name)) return found;
  return nullptr;
}

void StretchToParent(SceneObject& element) {
  element.scale = glm::vec3(1);
  element.position = glm::vec3(0);
  element.rect->size = glm::vec2(0);
}

Date ParseDate(const std::string& text) {
  if (const auto date = CommonExtensions::ReadDate(text)) return *date;
  Log::Error("Can't convert to DateTime from string: {}", text);
  return {};
}

int64_t ToEpochSeconds(const Date& date) { return date.Seconds() - EPOCH.Seconds(); }
double ToEpochSecondsExact(const Date& date) { return static_cast<double>(ToEpochSeconds(date)); }
Date FromEpochSeconds(double seconds) { return Date::FromSeconds(EPOCH.Seconds() + static_cast<int64_t>(seconds)); }
std::string FormatWholeNumber(int64_t number) { return Locale::GroupDigits(number); }

bool IsInternetReachable() {
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return false;
  const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> owner(all, freeifaddrs);
  for (const ifaddrs* one = all; one; one = one->ifa_next)
    if (one->ifa_addr && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK)) return true;
  return false;
}

Routine WaitAndInvoke(std::function<void()> action, float time) { return DelayedCall::Create(time, std::move(action)); }

Routine InvokeNextFrame(std::function<void()> action) {
  co_await NextFrame();
  if (action) action();
}

}  // namespace CommonUtils
