#pragma once

#include <memory>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Type.h"

class SceneObject;

// An operation that data names: ["path", "Component.Action", argument]. Without "Component." it is one of the object's own:
// Show, Hide, SetActive, Destroy.
struct Call {
  Ref<Referable> target;
  const ActionInfo* action = nullptr;
  std::shared_ptr<const Argument> argument;
  bool isOn = true;

  // `given` is what the event itself has to say; it is used where data names no argument.
  void Run(const Argument* given = nullptr) const;
};

// Finds "Component.Action" on an object; an empty call, after a line in the log, where there is none.
Call FindCall(SceneObject& object, const std::string& action, const Json& argument, Reader& reader);

// The operations that a screen's data wires to an event such as a click, called in order, and those that code adds.
// What data wired can be switched off one by one; what code added can be removed.
class Callbacks {
 public:
  Callbacks() = default;
  Callbacks(const Callbacks& other) : stored(other.stored) {}
  Callbacks& operator=(const Callbacks& other) {
    stored = other.stored;  // a copy of a button hears what its template's data says, not who subscribed to the template
    return *this;
  }

  std::vector<Call> stored;
  Event<> added;

  void Raise(const Argument* given = nullptr);
  template <class V>
  void RaiseWith(V value) {
    const ArgumentOf<V> given(value);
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
  static void Redirect(Callbacks& value, const Copies& copies);
};
