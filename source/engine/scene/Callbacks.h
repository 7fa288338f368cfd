#pragma once

#include <memory>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Type.h"

class SceneObject;

// A call that a scene file describes: ["path", "Component.Action", argument]. An action without "Component." is one of the
// object itself: Show, Hide, SetActive or Destroy.
struct Call {
  Ref<Referable> target;
  const ActionInfo* action = nullptr;
  std::shared_ptr<const Argument> argument;
  bool isOn = true;

  // Calls the action with the argument from the scene file. If the file has none, passes `given`, the event's own argument.
  void Run(const Argument* given = nullptr) const;
};

// Finds "Component.Action" on an object. If the component or action doesn't exist, logs an error and returns an empty call.
Call FindCall(SceneObject& object, const std::string& action, const Json& argument, Reader& reader);

// The receivers of an event such as a click. Receivers from the scene file are in `stored` and are called first; code adds
// its receivers to `added`. Stored receivers can be switched off, but only added ones can be removed.
class Callbacks {
 public:
  Callbacks() = default;
  Callbacks(const Callbacks& other) : stored(other.stored) {}
  Callbacks& operator=(const Callbacks& other) {
    stored = other.stored;  // `added` isn't copied: its receivers only want the events of the object they were added to
    return *this;
  }

  std::vector<Call> stored;
  Event<> added;

  void Raise(const Argument* given = nullptr);
  template <class V>
  void RaiseWith(V value) {
    const TypedArgument<V> given(value);
    Raise(&given);
  }
  void SwitchOffStored() {
    for (Call& call : stored) call.isOn = false;
  }
};

template <>
struct Value<Callbacks> {
  static constexpr bool HAS_REFERENCES = true;
  static bool Accepts(const Json& json) { return json.IsList(); }
  static void Read(const Json& json, Callbacks& value, Reader& reader);
  static Json Write(const Callbacks&) { return nullptr; }
  static void RemapReferences(Callbacks& value, const Copies& copies);
};
