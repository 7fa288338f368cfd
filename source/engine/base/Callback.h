#pragma once

#include <functional>

#include "engine/base/Ref.h"

// A callback for the result of a request. Calling it does nothing if its receiver has been destroyed.
//
//   ads.Load(AdKind::REWARDED, placement, {this, &Shop::OnLoaded});
template <class... Args>
class Callback {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}
  template <class T, class C>
  Callback(T* receiver, void (C::*operation)(Args...))
      : receiver(receiver), call([receiver, operation](Args... args) { (receiver->*operation)(args...); }) {}
  Callback(Referable* receiver, std::function<void(Args...)> call) : receiver(receiver), call(std::move(call)) {}

  void operator()(Args... args) const {
    if (receiver && call) call(args...);
  }
  const Ref<Referable>& Receiver() const { return receiver; }

 private:
  Ref<Referable> receiver;
  std::function<void(Args...)> call;
};
