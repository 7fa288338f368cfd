#pragma once

#include <string>
#include <vector>

#include "engine/draw/Particles.h"
#include "engine/files/Resources.h"
#include "engine/motion/Animator.h"
#include "engine/sound/AudioSource.h"

// A soaker on its cart, and above it the lifebuoy that its water goes through. A finger draws both along the rail, from
// wherever they are: the lifebuoy never jumps to the finger.
//
// How it all looks is the template's own. Its animator is told "Flows" while a finger is down, "Shot" at each hit and
// "Holds" for as long as a long note is being held.
class GunController : public Component {
 public:
  // The template says
  std::string gunID;
  Ref<SceneObject> gunSightTrans;  // the lifebuoy
  Ref<SceneObject> gunTrans;       // the soaker, which the picker shows as well
  Ref<Particles> gunShotEff;
  Ref<AudioSource> audioSource;
  Ref<Animator> animator;

  // How far the lifebuoy may go to either side
  float gunPosXMin = -3, gunPosXMax = 3;
  void SetGunPosXConfig(float least, float most);

  bool FollowFinger();          // the first of those on the screen; true while there is one. May be called again in a frame
  void MoveSight(float dragX);  // pixels from where the finger came down

  void PlayShotEff();
  void PlayShotEffLoop();  // the water goes on ...
  void OnShotEffLoop();    // ... splashes and sounds anew whenever the animation says so ...
  void StopShotEffLoop();  // ... until here

  void OnUpdate() override;
  void OnDisable() override { finger = NOBODY; }
  static void Describe(Type<GunController>& type);

 private:
  static constexpr int NOBODY = -1;

  void Lean();

  int finger = NOBODY;
  float pressPosX = 0;         // pixels
  float sightPosXAtPress = 0;  // world units
  float leanedAt = 0;          // where the lifebuoy was in the frame before
};

// All soakers, in the picker's order.
class GunsConfig : public DataAsset {
 public:
  std::vector<Ref<SceneObject>> listGuns;  // templates with a GunController

  // The first for an id that nobody has; nothing if there are none at all.
  const GunController* GetGunByID(const std::string& id) const;

  static void Describe(Type<GunsConfig>& type);
};
