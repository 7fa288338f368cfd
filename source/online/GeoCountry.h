#pragma once

#include <functional>
#include <string>

#include "engine/scene/Routine.h"

// In which country the player is, as far as the address of the device tells.
class GeoCountry {
 public:
  using Callback = std::function<void(bool success, const std::string& countryCode)>;

  // For the caller to run. It asks nobody and says nothing while online services are off.
  static Routine GetCurrentGeoCountry(Callback cb);
};
