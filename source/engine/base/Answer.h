#pragma once

#include <functional>

#include "engine/base/Ref.h"

// A callback for the result of a request. Calling it does nothing if its receiver has been destroyed.
//
//   ads.Load(AdKind::REWARDED, placement, {this, &Shop::OnLoaded});
template <class... Args>
class Answer {
 public:
  Answer() = default;
  Answer(std::nullptr_t) {}
  template <class T, class C>
  Answer(T* receiver, void (C::*operation)(Args...))
      : receiver(receiver), call([receiver, operation](Args... args) { (receiver->*operation)(args...); }) {}
  Answer(Referable* receiver, std::function<void(Args...)> call) : receiver(receiver), call(std::move(call)) {}

  void operator()(Args... args) const {
    if (receiver && call) call(args...);
  }
  const Ref<Referable>& Receiver() const { return receiver; }

 private:
  Ref<Referable> receiver;
  std::function<void(Args...)> call;
};
