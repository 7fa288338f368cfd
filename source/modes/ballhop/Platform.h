#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animator.h"
#include "modes/ballhop/SkipballLevelChart.h"

// What the ball lands on: one for each note, and one to start from. Also the strip of water below it, which flashes when it
// was missed.
class Platform : public Component {
 public:
  Ref<Animator> anim;  // knows the triggers Spawn, Hit and Perfect
  Ref<SpriteRenderer> sprite;
  std::vector<Ref<Sprite>> noteSprites;  // by lane of the note
  Ref<Sprite> startSprite;               // of one without a note
  Ref<SpriteRenderer> flashMesh;         // of strips only

  float timePlay = 0;  // when the ball is here, in seconds of the song
  int currentLane = 0;
  int noteID = 0;
  SkipballNote* noteData = nullptr;

  void SetNote(SkipballNote* note);
  void Hit(bool perfect);
  void PlayFailEff();
  void Reset();

  static void Describe(Type<Platform>& type);
};
