#pragma once

#include <deque>

#include "modes/ballhop/Platform.h"
#include "modes/ballhop/Pool.h"

// Places the platforms along the road, each where the ball will be at the time of its note. The first platform in `row` is
// always the one where the current hop began.
class LevelGenerator : public Component {
 public:
  static constexpr float LANE_X[] = {-4, -2, 0, 2, 4};

  Ref<Pool> platformPool, movingPlatformPool, platformBackPool;
  int platformsDrawn = 7;

  void Init();
  void GetNextPlatform();       // removes the first platform of the row, and adds one at the end
  void SkipTo(float songTime);  // removes the platforms that the ball has passed at `songTime`
  bool HasPlatforms() const { return !row.empty(); }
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
  void RemoveFirst();
  SkipballNote* NextNote();

  std::deque<Place> row;
  int movingChance = 0;  // in percent
};
