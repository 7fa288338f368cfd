#pragma once

#include <functional>
#include <string>

#include "engine/scene/Routine.h"

// Finds the player's country from the device's IP address.
class GeoCountry {
 public:
  using Callback = std::function<void(bool success, const std::string& countryCode)>;

  // The caller must run the returned routine. While online services are off, it sends nothing and never calls back. It
  // doesn't call back either if the reply isn't JSON: that is logged as an error.
  static Routine GetCurrentGeoCountry(Callback cb);
};
