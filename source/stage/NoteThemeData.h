#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/scene/SceneObject.h"

// A note skin that players can choose: the hit line with its four lanes, and the templates of the notes.
class NoteThemeData : public Component {
 public:
  Ref<SceneObject> tapArea, shortNote, longNote;

  static void Describe(Type<NoteThemeData>& type);
};

// The animation frames of one lane's notes.
struct SpriteListData {
  std::vector<Ref<Sprite>> sprites;

  static void Describe(Type<SpriteListData>& type);
};

// The pictures of animated notes. Part of a note's template. Each list has one entry per lane.
class NoteSpriteList : public Component {
 public:
  std::vector<SpriteListData> iconSpriteList, iconSpriteListOpponent;
  std::vector<SpriteListData> lineSpriteList, lineSpriteListOpponent;  // the body of a long note
  std::vector<SpriteListData> lineEndSpriteList, lineEndSpriteListOpponent;

  static void Describe(Type<NoteSpriteList>& type);
};
