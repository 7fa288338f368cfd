#pragma once

#include "engine/scene/Component.h"

// Makes an image on a game-over panel show the sad face of the player's singer or, with `isPartner`, of that singer's
// partner.
class LosersFace : public Component {
 public:
  bool isPartner = false;

  void OnEnable() override;
  static void Describe(Type<LosersFace>& type) { type.Field("isPartner", &LosersFace::isPartner); }
};
