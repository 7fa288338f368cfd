#pragma once

#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Vista.h"
#include "engine/motion/Animator.h"

class Platform;

// The ball. How far it has come and how high it is depends on the song time alone; a finger decides how far it is to the
// side. It never stops hopping, whether it hits or misses.
class Player : public Component {
 public:
  Ref<Vista> vista;
  Ref<SceneObject> jumpingPart, shadow, ring;  // the ring lies on the next platform
  Ref<Animator> ride;                          // knows the switch Rests
  Ref<SpriteRenderer> rider, sea;
  std::vector<Ref<Sprite>> riderSprites;  // pressed, thrilled, blissful, alarmed, proud
  Ref<Sprite> seaSprite, dropsSprite;     // the second while nothing weighs anything
  Ref<Particles> hitEffect;
  float platformReach = 1.3f;  // to either side; more than half a lid, since the ball looks larger than it counts

  Event<Platform&, float> onLanded;  // so far from its middle
  Event<Platform&> onMissed;

  static constexpr float MOST_OFFSET = 5;
  float SpeedMoving = 10;  // world units a second
  float offsetX = 0;

  void ChangeSpeed();  // to that of the song
  float WayAt(float songTime) const { return songTime * SpeedMoving; }
  void Reset();
  void Revive();                 // back to where it took off, and the music with it
  void StopMoving(bool isLost);  // from now on it only floats
  void HandleSteering();         // once a frame, while a finger may steer
  // Where a finger is on the road, from its middle. Further up than the ball it steers as beside it: the water ends there.
  float Across(glm::vec2 finger) const;

  void OnUpdate() override;
  static void Describe(Type<Player>& type);

 private:
  void Land();
  void Stand(float time);
  enum Rider { PRESSED, THRILLED, BLISSFUL, ALARMED, PROUD };
  struct Pose {
    glm::vec2 scale{1};
    Rider rider;
    float fishAngle = 0, seaAngle = 0;
  };
  void Shape(float since, float until);  // seconds of the hop
  void Show(const Pose& pose);
  void Drift();

  bool isDragging = false, isAdrift = false, isLost = false;
  float pressPoint = 0;  // where the finger would be if the ball were in the middle
  glm::vec2 drift{0};    // ahead and up, in units a second
};
