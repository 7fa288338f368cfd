#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Ref.h"

// Something that happens, and those who want to hear of it, in the order in which they asked. One may ask twice and then
// hears twice. Receivers that have been destroyed are dropped, so nobody has to remember to unsubscribe. Whoever is added
// while the event is raised hears the next one; whoever is removed hears nothing more.
template <class... Args>
class Event {
 public:
  template <class T, class C>
  void Add(T* receiver, void (C::*operation)(Args...)) {
    Put({receiver, Key(operation), [receiver, operation](Args... args) { (receiver->*operation)(args...); }});
  }
  // The call is dropped together with its owner.
  void Add(Referable* owner, std::function<void(Args...)> call) { Put({owner, {}, std::move(call)}); }

  // Takes back the latest such subscription, if there is one.
  template <class T, class C>
  void Remove(T* receiver, void (C::*operation)(Args...)) {
    for (size_t i = receivers.size(); i-- > 0;) {
      if (receivers[i]->owner != receiver || receivers[i]->operation != Key(operation)) continue;
      receivers[i]->owner = nullptr;
      if (raising == 0) receivers.erase(receivers.begin() + static_cast<ptrdiff_t>(i));
      return;
    }
  }
  void RemoveAllOf(const Referable* owner) {
    for (const auto& receiver : receivers)
      if (receiver->owner == owner) receiver->owner = nullptr;
  }
  void Clear() {
    for (const auto& receiver : receivers) receiver->owner = nullptr;
  }

  void Raise(Args... args) {
    const Raising guard(*this);
    for (size_t i = 0, count = receivers.size(); i < count; ++i)
      if (receivers[i]->owner) receivers[i]->call(args...);
  }

  bool IsEmpty() const {
    for (const auto& receiver : receivers)
      if (receiver->owner) return false;
    return true;
  }

 private:
  using Operation = std::array<char, 2 * sizeof(void*)>;

  struct Receiver {
    Ref<Referable> owner;
    Operation operation;
    std::function<void(Args...)> call;
  };

  // Counts the raises under way; the last one out removes what has gone.
  struct Raising {
    explicit Raising(Event& event) : event(event) { ++event.raising; }
    ~Raising() {
      if (--event.raising == 0) std::erase_if(event.receivers, [](const auto& receiver) { return !receiver->owner; });
    }
    Event& event;
  };

  void Put(Receiver receiver) { receivers.push_back(std::make_unique<Receiver>(std::move(receiver))); }

  template <class Member>
  static Operation Key(Member operation) {
    static_assert(sizeof(operation) <= sizeof(Operation));
    Operation key{};
    std::memcpy(key.data(), &operation, sizeof(operation));
    return key;
  }

  std::vector<std::unique_ptr<Receiver>> receivers;  // each stays where it is while the list grows
  int raising = 0;
};
