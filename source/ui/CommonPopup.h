#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

// The message box of the present scene: a title, a message, and buttons that say what happens next.
class CommonPopup : public Component {
 public:
  static inline Ref<CommonPopup> ins;  // nothing in a scene without one

  void Show(const std::string& /*title*/, const std::string& /*message*/, const std::string& /*button*/,
            std::function<void()> /*action*/, bool /*closeWhenTouchOut*/) {}
};
