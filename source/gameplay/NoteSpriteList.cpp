#include "gameplay/NoteSpriteList.h"

void SpriteListData::Describe(Type<SpriteListData>& type) { type.Field("sprites", &SpriteListData::sprites); }

void NoteSpriteList::Describe(Type<NoteSpriteList>& type) {
  type.Field("iconSpriteList", &NoteSpriteList::iconSpriteList)
      .Field("iconSpriteListOpponent", &NoteSpriteList::iconSpriteListOpponent)
      .Field("lineSpriteList", &NoteSpriteList::lineSpriteList)
      .Field("lineSpriteListOpponent", &NoteSpriteList::lineSpriteListOpponent)
      .Field("lineEndSpriteList", &NoteSpriteList::lineEndSpriteList)
      .Field("lineEndSpriteListOpponent", &NoteSpriteList::lineEndSpriteListOpponent);
}
REGISTER_TYPE(NoteSpriteList);
