#pragma once

#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/base/TypeName.h"

// The base class of everything that a Ref can point to: objects, components, data assets, pictures, sounds. Each has a
// numbered slot while it lives. A Ref notices when that slot has been freed or reused.
class Referable {
 public:
  Referable();
  Referable(const Referable&) : Referable() {}
  Referable& operator=(const Referable&) { return *this; }
  virtual ~Referable();

  uint32_t Slot() const { return slot; }

 protected:
  // Makes every Ref to this object null at once, even if the object itself is deleted later.
  void Retire();

 private:
  template <class T>
  friend class Ref;

  uint32_t slot;
  uint32_t generation;
  static uint32_t* generations;  // how often each slot was taken or freed; odd while it is taken
};

// Thrown when a null Ref is used or an object lacks a component. The log names the component whose callback threw it.
class MissingObject : public std::runtime_error {
 public:
  explicit MissingObject(std::string_view type);
  ~MissingObject() override;
  [[noreturn]] static void Throw(std::string_view type);
};

// A non-owning pointer that becomes null when its target is destroyed.
// T may be an interface that does not itself derive from Referable, as long as the object behind it does.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : pointer(target) {
    if (const Referable* object = Identity(target)) {
      slot = object->slot;
      generation = object->generation;
    }
  }
  Ref(T& target) : Ref(&target) {}
  template <class Derived>
    requires(!std::is_same_v<Derived, T>) && std::is_convertible_v<Derived*, T*>
  Ref(const Ref<Derived>& other) : pointer(other.get()), slot(other.slot), generation(other.generation) {}

  T* get() const { return generation != 0 && Referable::generations[slot] == generation ? pointer : nullptr; }
  explicit operator bool() const { return get() != nullptr; }
  T& operator*() const {
    if (T* target = get()) return *target;
    MissingObject::Throw(TypeName<T>());
  }
  T* operator->() const { return &**this; }

  friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }
  friend bool operator==(const Ref& a, const T* b) { return a.get() == b; }
  friend bool operator==(const Ref& a, std::nullptr_t) { return a.get() == nullptr; }

 private:
  template <class>
  friend class Ref;

  static const Referable* Identity(const T* target) {
    if constexpr (std::is_base_of_v<Referable, T>)
      return target;
    else
      return dynamic_cast<const Referable*>(target);
  }

  T* pointer = nullptr;
  uint32_t slot = 0;
  uint32_t generation = 0;  // 0: points to nothing
};

template <class T>
void AddIfMissing(std::vector<Ref<T>>& list, T& added) {
  for (const Ref<T>& present : list)
    if (present == &added) return;
  list.emplace_back(added);
}
