#pragma once

#include <string>
#include <vector>

#include "engine/files/Resources.h"

// A clip that the home screen may open with.
struct GameIntroData {
  std::string url;    // the name of the film; also what is remembered once it has been shown
  int startTime = 0;  // seconds
  int endTime = 0;    // 0: to the end

  static void Describe(Type<GameIntroData>& type);
};

class GameIntroDataConfig : public DataAsset {
 public:
  std::vector<GameIntroData> listGameIntroData;  // the first that has not been shown comes next

  static void Describe(Type<GameIntroDataConfig>& type);
};
