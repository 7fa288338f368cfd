#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/scene/SceneObject.h"

// How all notes look, for players who choose it: the hit line with its four lanes, and the templates of notes.
class NoteThemeData : public Component {
 public:
  Ref<SceneObject> tapArea, shortNote, longNote;

  static void Describe(Type<NoteThemeData>& type);
};

// The pictures that a lane's notes show one after another.
struct SpriteListData {
  std::vector<Ref<Sprite>> sprites;

  static void Describe(Type<SpriteListData>& type);
};

// On the template of a note whose pictures move. Each list has an entry for each lane.
class NoteSpriteList : public Component {
 public:
  std::vector<SpriteListData> iconSpriteList, iconSpriteListOpponent;
  std::vector<SpriteListData> lineSpriteList, lineSpriteListOpponent;  // the body of a long note
  std::vector<SpriteListData> lineEndSpriteList, lineEndSpriteListOpponent;

  static void Describe(Type<NoteSpriteList>& type);
};
