#pragma once

#include "engine/scene/SceneObject.h"

// The stars on the way through a song: each third that is done earns one.
class SkipballGameUI : public Component {
 public:
  Ref<SceneObject> star1, star2, star3;

  void UpdateStarUI(int stars);  // the latest one pops up

  void OnUpdate() override;
  static void Describe(Type<SkipballGameUI>& type) {
    type.Field("star1", &SkipballGameUI::star1)
        .Field("star2", &SkipballGameUI::star2)
        .Field("star3", &SkipballGameUI::star3);
  }

 private:
  int earned = 0;
};
