#pragma once

#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Vista.h"
#include "engine/motion/Animator.h"

class Platform;

// The ball of the ball-hopping mode. It hops along the road in time with the song, whether or not it hits a platform. A
// finger only steers it to the side.
class Player : public Component {
 public:
  Ref<Vista> vista;
  Ref<SceneObject> jumpingPart, shadow, ring;  // ring: marks the next platform
  Ref<Animator> ride;                          // has a parameter "Rests", which is true while the ball rests on the water
  Ref<SpriteRenderer> rider, sea;              // the fish and the water inside the ball
  std::vector<Ref<Sprite>> riderSprites;       // the fish's faces: squashed, thrilled, blissful, alarmed, proud
  Ref<Sprite> seaSprite, dropsSprite;          // water inside the ball, and drops that replace it at the top of a hop
  Ref<Particles> hitEffect;
  // Half of a platform's width in hit tests, in world units. The platform looks narrower, but the ball also looks larger
  // than BALL_RADIUS, so a hit looks right.
  float platformReach = 1.3f;

  Event<Platform&, float> onLanded;  // arguments: the platform, and the ball's distance from its middle
  Event<Platform&> onMissed;

  static constexpr float MOST_OFFSET = 5;
  float SpeedMoving = 10;  // world units a second
  float offsetX = 0;

  void ChangeSpeed();  // calculates SpeedMoving for the current song
  float DistanceAt(float songTime) const { return songTime * SpeedMoving; }
  void Reset();
  void Revive();                 // moves the ball and the song back to the last platform
  void StopMoving(bool isLost);  // the ball stops hopping and drifts on the water
  void HandleSteering();         // called once a frame while the player may steer
  // Returns where on the water a finger points: the distance from the middle of the view in world units, positive to the
  // right. A finger higher than the ball counts as if it were at the ball's height.
  float WaterXAt(glm::vec2 finger) const;

  void OnUpdate() override;
  static void Describe(Type<Player>& type);

 private:
  void Land();
  void PlaceBall(float time);
  enum Rider { PRESSED, THRILLED, BLISSFUL, ALARMED, PROUD };
  struct Pose {
    glm::vec2 scale{1};
    Rider rider;
    float fishAngle = 0, seaAngle = 0;
  };
  void ChoosePose(float since, float until);  // since: seconds since take-off; until: seconds until landing
  void Show(const Pose& pose);
  void Drift();

  bool isDragging = false, isAdrift = false, isLost = false;
  float pressPoint = 0;  // finger position (see WaterXAt) that puts the ball in the middle of the road
  glm::vec2 drift{0};    // forward and upward speed of a drifting ball, in world units a second
};
