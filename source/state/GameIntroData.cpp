#include "state/GameIntroData.h"

void GameIntroData::Describe(Type<GameIntroData>& type) {
  type.Field("url", &GameIntroData::url)
      .Field("startTime", &GameIntroData::startTime)
      .Field("endTime", &GameIntroData::endTime);
}

void GameIntroDataConfig::Describe(Type<GameIntroDataConfig>& type) {
  type.Field("listGameIntroData", &GameIntroDataConfig::listGameIntroData);
}
REGISTER_TYPE(GameIntroDataConfig);
