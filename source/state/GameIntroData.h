#pragma once

#include <string>
#include <vector>

#include "engine/files/Resources.h"

// An intro video that the home screen plays once.
struct GameIntroData {
  std::string url;    // name of the video; if the name changes, players see the video again
  int startTime = 0;  // seconds
  int endTime = 0;    // seconds; 0: plays to the end

  static void Describe(Type<GameIntroData>& type);
};

class GameIntroDataConfig : public DataAsset {
 public:
  std::vector<GameIntroData> listGameIntroData;  // each launch of the game plays the first video that the player hasn't seen

  static void Describe(Type<GameIntroDataConfig>& type);
};
