#pragma once

#include <deque>

#include "modes/ballhop/Platform.h"
#include "modes/ballhop/Pool.h"

// Lays the road: a platform stands where the ball is at the time of its note, and that place depends on nothing else. The
// first of the row is the one that the ball has left.
class LevelGenerator : public Component {
 public:
  static constexpr float LANE_X[] = {-4, -2, 0, 2, 4};

  Ref<Pool> platformPool, movingPlatformPool, platformBackPool;
  int platformsDrawn = 7;

  void Init();
  void GetNextPlatform();       // the ball has come down on the second
  void SkipTo(float songTime);  // what would have been landed on before is taken away
  bool IsLaid() const { return !row.empty(); }
  Platform& GetSpecificPlatform(int index) const { return *row.at(static_cast<size_t>(index)).platform; }
  Platform& GetSpecificPlatformBack(int index) const { return *row.at(static_cast<size_t>(index)).back; }

  int ChooseLane(const Platform* previous, const Platform& platform) const;
  bool IsPlatformMoving(float gapAfter, float gapBefore);

  void OnUpdate() override;
  static void Describe(Type<LevelGenerator>& type);

 private:
  struct Place {
    Ref<Platform> platform, back;
  };
  void Lay(SkipballNote* note, float time, bool moves);
  void LayNext(bool mayMove);
  void TakeBackFirst();
  SkipballNote* NextNote();

  std::deque<Place> row;
  int movingChance = 0;  // in percent
};
