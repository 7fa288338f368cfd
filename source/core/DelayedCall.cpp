#include "core/DelayedCall.h"

Routine DelayedCall::Create(float time, std::function<void()> func) {
  co_await Seconds(time);
  if (func) func();
}
