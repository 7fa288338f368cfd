#include "stage/NoteThemeData.h"

REGISTER_TYPE(NoteThemeData);
REGISTER_TYPE(NoteSpriteList);

void NoteThemeData::Describe(Type<NoteThemeData>& type) {
  type.Field("tapArea", &NoteThemeData::tapArea)
      .Field("shortNote", &NoteThemeData::shortNote)
      .Field("longNote", &NoteThemeData::longNote);
}

void SpriteListData::Describe(Type<SpriteListData>& type) { type.Field("sprites", &SpriteListData::sprites); }

void NoteSpriteList::Describe(Type<NoteSpriteList>& type) {
  type.Field("iconSpriteList", &NoteSpriteList::iconSpriteList)
      .Field("iconSpriteListOpponent", &NoteSpriteList::iconSpriteListOpponent)
      .Field("lineSpriteList", &NoteSpriteList::lineSpriteList)
      .Field("lineSpriteListOpponent", &NoteSpriteList::lineSpriteListOpponent)
      .Field("lineEndSpriteList", &NoteSpriteList::lineEndSpriteList)
      .Field("lineEndSpriteListOpponent", &NoteSpriteList::lineEndSpriteListOpponent);
}
