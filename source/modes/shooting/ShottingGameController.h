#pragma once

#include "gameplay/GameController.h"
#include "modes/shooting/GunController.h"

// The water-gun mode: while a finger is down, every note under the crosshair is hit. Players who move the crosshair into a
// lane on the beat get the best rating; those who wait in the lane hit too early. Water that hits no note costs nothing.
class ShottingGameController : public GameController {
 public:
  Ref<SceneObject> umbrella;  // held by the opponent's singer; may be null
  Ref<GunController> gun;     // the player's water gun; null: there is none, so no note can be hit

  void PrepareMode() override;
  void HandleTouch() override;

  static void Describe(Type<ShottingGameController>& type) {
    type.Base<GameController>().Field("umbrella", &ShottingGameController::umbrella);
  }

 private:
  void HandOutUmbrella() const;
  bool IsSightOnBox(const BoxBase& box) const;
  bool IsSightNearBox(const BoxBase& box) const;
  bool IsSightWithin(const BoxBase& box, float x, float y) const;
  bool HitWithWater(BoxBase& box);
};
