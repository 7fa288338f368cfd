#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Ref.h"

// The part of Event that doesn't depend on the types of the arguments.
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

  // Counts the running calls of Raise, which may be nested. When the outermost call ends, removed receivers and those of
  // destroyed owners are deleted.
  struct Raising {
    explicit Raising(AnyEvent& event) : event(event) { ++event.raising; }
    ~Raising();
    AnyEvent& event;
  };

  void Put(std::unique_ptr<Receiver> receiver);
  void Remove(const Referable* owner, Operation operation);

  std::vector<std::unique_ptr<Receiver>> receivers;  // pointers, so that receivers stay in place while the list grows
  int raising = 0;
};

// An event and its receivers, which are called in the order in which they were added. A receiver that is added twice is
// called twice. Destroyed receivers are dropped, so nobody has to unsubscribe. A receiver that is added during Raise is
// first called by the next Raise; a receiver that is removed during Raise isn't called any more.
template <class... Args>
class Event : public AnyEvent {
 public:
  template <class T, class C>
  void Add(T* receiver, void (C::*operation)(Args...)) {
    Add(receiver, Key(operation), [receiver, operation](Args... args) { (receiver->*operation)(args...); });
  }
  // `call` is dropped when its owner is destroyed.
  void Add(Referable* owner, std::function<void(Args...)> call) { Add(owner, {}, std::move(call)); }

  // Unsubscribes this member function of the receiver. If it was added several times, only the latest one is removed.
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
