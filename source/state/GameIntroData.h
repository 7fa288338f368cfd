#pragma once

#include <string>
#include <vector>

#include "engine/files/Resources.h"

// An intro video that the home screen plays once.
struct GameIntroData {
  std::string url;    // name of the video; after a change it counts as a new video
  int startTime = 0;  // seconds
  int endTime = 0;    // seconds; 0: plays to the end

  static void Describe(Type<GameIntroData>& type);
};

class GameIntroDataConfig : public DataAsset {
 public:
  std::vector<GameIntroData> listGameIntroData;  // each launch plays the first one that the player hasn't seen

  static void Describe(Type<GameIntroDataConfig>& type);
};
