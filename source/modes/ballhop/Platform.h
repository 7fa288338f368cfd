#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animator.h"
#include "modes/ballhop/SkipballLevelChart.h"

// A platform that the ball lands on: one for each note, and one to start from. The strip of water below each platform is
// also a Platform, and flashes when the ball misses.
class Platform : public Component {
 public:
  Ref<Animator> anim;  // reacts to the triggers Spawn, Hit and Perfect
  Ref<SpriteRenderer> sprite;
  std::vector<Ref<Sprite>> noteSprites;  // one for each lane
  Ref<Sprite> startSprite;               // shown on a platform without a note
  // Flashes after a miss. Only set if this Platform is the strip of water below another platform; otherwise null.
  Ref<SpriteRenderer> flashMesh;

  float timePlay = 0;  // the song time at which the ball lands, in seconds
  int currentLane = 0;
  int noteID = 0;
  SkipballNote* noteData = nullptr;

  void SetNote(SkipballNote* note);
  void Hit(bool perfect);
  void PlayFailEff();
  void Reset();

  static void Describe(Type<Platform>& type);
};
