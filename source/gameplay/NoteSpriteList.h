#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"

// The pictures of one moving picture.
struct SpriteListData {
  std::vector<Ref<Sprite>> sprites;

  static void Describe(Type<SpriteListData>& type);
};

// Beside a note's BoxBase: a note skin that moves. Each list has an entry for each lane.
class NoteSpriteList : public Component {
 public:
  std::vector<SpriteListData> iconSpriteList, iconSpriteListOpponent;
  std::vector<SpriteListData> lineSpriteList, lineSpriteListOpponent;
  std::vector<SpriteListData> lineEndSpriteList, lineEndSpriteListOpponent;

  static void Describe(Type<NoteSpriteList>& type);
};
