#pragma once

#include "gameplay/GameController.h"
#include "modes/shooting/GunController.h"

// Notes are soaked and not tapped: whatever comes under the lifebuoy while a finger is down is hit. Whoever draws it into
// the lane on the beat hits best; whoever waits there is early. Nothing is lost by water that hits no note.
class ShottingGameController : public GameController {
 public:
  Ref<SceneObject> umbrella;  // the scene says what the opponent has brought along, if anything
  Ref<GunController> gun;     // nothing: there is none to choose from, and nothing can be hit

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
  bool Soak(BoxBase& box);
};
