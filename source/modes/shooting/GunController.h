#pragma once

#include <string>
#include <vector>

#include "engine/draw/Particles.h"
#include "engine/files/Resources.h"
#include "engine/motion/Animator.h"
#include "engine/sound/AudioSource.h"

// A water gun (soaker), and above it a lifebuoy that serves as its crosshair. Both follow the movements of a finger to the
// left and right, but never jump to the place that it touches.
//
// The template's animator has three inputs: the switch "Flows" while a finger is down, the trigger "Shot" at each hit, and
// the switch "Holds" while a long note is held.
class GunController : public Component {
 public:
  // Fields that are set in the template of each water gun
  std::string gunID;
  Ref<SceneObject> gunSightTrans;  // the crosshair
  Ref<SceneObject> gunTrans;       // the water gun; also shown where players choose one
  Ref<Particles> gunShotEff;
  Ref<AudioSource> audioSource;
  Ref<Animator> animator;

  // How far the crosshair may go to either side
  float gunPosXMin = -3, gunPosXMax = 3;
  void SetGunPosXConfig(float least, float most);

  // Moves the crosshair with the first finger. Returns false if no finger is down. Can be called several times a frame.
  bool FollowFinger();
  void MoveSight(float dragX);  // pixels since the drag began

  void PlayShotEff();
  void PlayShotEffLoop();  // for a long note: the water keeps flowing
  void OnShotEffLoop();    // plays splash and sound again; called by the animation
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

  // Falls back to the first water gun if none has this id. Returns null if there are none at all.
  const GunController* GetGunByID(const std::string& id) const;

  static void Describe(Type<GunsConfig>& type);
};
