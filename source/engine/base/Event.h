#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Ref.h"

// What events have in common, whatever they say to those who hear them.
class AnyEvent {
 public:
  void Clear();

 protected:
  using Operation = std::array<char, 2 * sizeof(void*)>;

  struct Receiver {
    Receiver(Referable* owner, Operation operation) : owner(owner), operation(operation) {}
    virtual ~Receiver();
    Ref<Referable> owner;
    Operation operation;
  };

  // Counts the raises under way; the last one out removes what has gone.
  struct Raising {
    explicit Raising(AnyEvent& event) : event(event) { ++event.raising; }
    ~Raising();
    AnyEvent& event;
  };

  void Put(std::unique_ptr<Receiver> receiver);
  void Remove(const Referable* owner, Operation operation);

  std::vector<std::unique_ptr<Receiver>> receivers;  // each stays where it is while the list grows
  int raising = 0;
};

// Something that happens, and those who want to hear of it, in the order in which they asked. One may ask twice and then
// hears twice. Receivers that have been destroyed are dropped, so nobody has to remember to unsubscribe. Whoever is added
// while the event is raised hears the next one; whoever is removed hears nothing more.
template <class... Args>
class Event : public AnyEvent {
 public:
  template <class T, class C>
  void Add(T* receiver, void (C::*operation)(Args...)) {
    Add(receiver, Key(operation), [receiver, operation](Args... args) { (receiver->*operation)(args...); });
  }
  // The call is dropped together with its owner.
  void Add(Referable* owner, std::function<void(Args...)> call) { Add(owner, {}, std::move(call)); }

  // Takes back the latest such subscription, if there is one.
  template <class T, class C>
  void Remove(T* receiver, void (C::*operation)(Args...)) {
    AnyEvent::Remove(receiver, Key(operation));
  }

  void Raise(Args... args) {
    const Raising guard(*this);
    for (size_t i = 0, count = receivers.size(); i < count; ++i)
      if (receivers[i]->owner) static_cast<Listener&>(*receivers[i]).call(args...);
  }

 private:
  struct Listener : Receiver {
    Listener(Referable* owner, Operation operation, std::function<void(Args...)> call)
        : Receiver(owner, operation), call(std::move(call)) {}
    std::function<void(Args...)> call;
  };

  void Add(Referable* owner, Operation operation, std::function<void(Args...)> call) {
    Put(std::unique_ptr<Receiver>(new Listener(owner, operation, std::move(call))));
  }

  template <class Member>
  static Operation Key(Member operation) {
    static_assert(sizeof(operation) <= sizeof(Operation));
    Operation key{};
    std::memcpy(key.data(), &operation, sizeof(operation));
    return key;
  }
};
