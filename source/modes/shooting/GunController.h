#pragma once

#include <string>
#include <vector>

#include "engine/draw/Particles.h"
#include "engine/files/Resources.h"
#include "engine/motion/Animator.h"
#include "engine/sound/AudioSource.h"

// A water gun (soaker), and above it a lifebuoy that serves as its crosshair. Both follow the movements of a finger to the
// left and right, but never jump to the finger.
//
// The animator in the template has three inputs: the switch "Flows" is on while a finger is down, the trigger "Shot" fires
// at each hit, and the switch "Holds" is on while a long note is held.
class GunController : public Component {
 public:
  // Fields that are set in the template of each water gun
  std::string gunID;
  Ref<SceneObject> gunSightTrans;  // the crosshair
  Ref<SceneObject> gunTrans;       // the water gun itself; also shown on the panel where players choose a water gun
  Ref<Particles> gunShotEff;
  Ref<AudioSource> audioSource;
  Ref<Animator> animator;

  // The crosshair's leftmost and rightmost position
  float gunPosXMin = -3, gunPosXMax = 3;
  void SetGunPosXConfig(float least, float most);

  // Moves the crosshair with the first finger. Returns false if no finger is down. Can be called several times a frame.
  bool FollowFinger();
  void MoveSight(float dragX);  // dragX: pixels that the finger has moved since the drag began

  void PlayShotEff();
  void PlayShotEffLoop();  // like PlayShotEff, but the water flows until StopShotEffLoop is called
  void OnShotEffLoop();    // plays the splash and its sound; the animation calls this to repeat them
  void StopShotEffLoop();  // called when the long note has ended

  void OnUpdate() override;
  void OnDisable() override { finger = NOBODY; }
  static void Describe(Type<GunController>& type);

 private:
  static constexpr int NOBODY = -1;

  void Lean();

  int finger = NOBODY;
  float pressPosX = 0;         // the finger's x when the drag began, in pixels
  float sightPosXAtPress = 0;  // the crosshair's x when the drag began, in world units
  float leanedAt = 0;          // the crosshair's x in the previous frame
};

// All water guns, in the order in which players can page through them.
class GunsConfig : public DataAsset {
 public:
  std::vector<Ref<SceneObject>> listGuns;  // templates with a GunController

  // Returns the first water gun if none has this id, and null if there are no water guns.
  const GunController* GetGunByID(const std::string& id) const;

  static void Describe(Type<GunsConfig>& type);
};
