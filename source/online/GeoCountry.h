#pragma once

#include <functional>
#include <string>

#include "engine/scene/Routine.h"

// Finds the player's country from the device's IP address.
class GeoCountry {
 public:
  using Callback = std::function<void(bool success, const std::string& countryCode)>;

  // The caller must run the returned routine. While online services are off, no request is sent and `cb` is never called. If
  // the reply isn't JSON, `cb` isn't called either, and an error is logged.
  static Routine GetCurrentGeoCountry(Callback cb);
};
