#pragma once

#include "engine/scene/Component.h"

// On an image of a panel that comes when a song is lost: it shows whoever sang, or kept the beat.
class LosersFace : public Component {
 public:
  bool isPartner = false;

  void OnEnable() override;
  static void Describe(Type<LosersFace>& type) { type.Field("isPartner", &LosersFace::isPartner); }
};
