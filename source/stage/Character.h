#pragma once

#include <string>
#include <vector>

#include "audio/IBeatTickReceiver.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animator.h"
#include "stage/ICharacterSinger.h"
#include "stage/ZarboColor.h"

// A singer on the stage, or whoever keeps the beat there. It decides nothing: others tell it what to sing or to miss, and it
// strikes the pose if its animation has one. While a clip that a script asked for plays, it heeds nobody.
//
// The animation may have any of: the triggers Idle, Sing0 to Sing7, SingLongStart0.., SingLongEnd0.., MissNote0.. and the
// numbers IdleSpeed and SingLongSpeed0.., which make those clips last one beat.
class Character : public Component, public ICharacterSinger, public IBeatTickReceiver {
 public:
  static constexpr int LANES = 8;  // a second set of the same four may have poses of its own

  Ref<Animator> animator;
  std::string idleClip;                   // states of the animation whose lengths
  std::vector<std::string> singLongClip;  // are fitted to the beat, by lane
  float idleSpeedScale = 1;
  Ref<Sprite> icon, iconDie;             // on the health bar; the second while losing
  Ref<Sprite> portraitLost;              // large, once the song is lost
  float offsetShowCam = 1;               // from its middle to the points that the camera looks at
  Ref<SceneObject> footTranform;         // where it stands; nothing: at its own position
  Ref<SceneObject> focusCameraTranform;  // what the camera looks at instead
  Ref<SceneObject> crown;                // the top of its head: what lands there bobs along
  bool isBoyfriendTemplate = false;      // drawn facing the way that the player's characters face
  float characterSelectionScale = 1;     // next to other characters
  Ref<ZarboColor> color;                 // nothing: white
  Color colorChangeWhenMiss{85 / 255.0f, 40 / 255.0f, 193 / 255.0f, 1};
  bool isChosen = false;         // for this song, in place of the stage's own
  bool isSwapCharacter = false;  // it stands on the other side, so its outer lanes are the other way round
  std::string tag;               // the notes that it sings
  std::vector<std::string> tags;
  bool isCustomHealthBarColor = false;
  Color healthBarColor = Color::CLEAR;

  void Sing(int lane) override;
  void SingLongStart(int lane) override;
  void SingLongEnd(int lane) override;
  void MissNote(int lane) override;
  void Wobble();       // it has nearly lost its balance
  void Idle(int bpm);  // on each beat
  void Tick(int bpm) override { Idle(bpm); }
  void FollowBeat(Event<int>& beat);  // and idle on it, once a beat however often this is asked

  void PlayAnimation(const std::string& clip);
  void PlayAnimationByName(const std::string& name);  // the clips of this name, else all that contain it
  void ChangeAnimator(Ref<AnimationMachine> controller) { animator->controller = controller; }

  // How it looks. A figure may be made of many pictures, which are tinted as one.
  void SetColor(Ref<ZarboColor> newColor);
  void ChangeColorWhenMiss(Color newColor) { colorChangeWhenMiss = newColor; }
  float GetAlpha() const { return tint.a; }
  void SetAlpha(float alpha) { SetTint(tint.WithAlpha(alpha)); }
  int GetSortingOrder() const { return sortingOrder; }
  void SetSortingOrder(int order);

  // Where it is, in the world
  glm::vec3 GetCenterPosition() const;
  glm::vec3 GetLeftPosition() const { return GetCenterPosition() - glm::vec3(offsetShowCam, 0, 0); }
  glm::vec3 GetRightPosition() const { return GetCenterPosition() + glm::vec3(offsetShowCam, 0, 0); }
  glm::vec3 GetBottomPosition() const;
  glm::vec3 GetFootPosition() const;
  void SetPosition(glm::vec3 footPosition);
  float GetHeight() const { return height; }  // up to its crown, in whatever pose it is now; in units of its own
  glm::vec3 GetFocusScale() const { return glm::vec3(focusCameraTranform ? focusScale : 1); }
  SceneObject* GetFocusTransform() const { return focusCameraTranform.get(); }

  void OnWake() override;
  void OnDisable() override { isPlayingAnimation = false; }
  static void Describe(Type<Character>& type);

 private:
  struct Part {
    Ref<SpriteRenderer> picture;
    Color color;  // its own, in white light
  };

  bool FirePose(const char* pose, int lane);
  void FirePoseOfAnySet(const char* pose, int lane);
  void ResetLongSingTriggers();
  void UpdateAnimationSpeeds(float bpm);
  float LengthOf(const std::string& clip) const;
  Color NormalTint() const { return color ? color->Get() : Color::WHITE; }
  void SetTint(Color newTint);

  float focusScale = 1;
  float height = 0;  // at rest
  float lastBpm = 0;
  bool isPlayingAnimation = false;
  Ref<SpriteRenderer> spriteRenderer;  // by which its place is measured
  int sortingOrder = 0;                // of its foremost picture: light may shine behind it
  std::vector<Part> parts;             // the body and all that belongs to it
  Color tint;
};
