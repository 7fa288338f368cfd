#pragma once

#include <string>
#include <vector>

#include "audio/IBeatTickReceiver.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animator.h"
#include "stage/ICharacterSinger.h"
#include "stage/ZarboColor.h"

// A character on the stage: a singer or the drummer. Sing and MissNote play the pose for the note's lane, if the character's
// animation has one. While PlayAnimation plays a clip, poses are skipped.
//
// The animation can have a trigger `Idle`, and for each lane the triggers `Sing`, `SingLongStart`, `SingLongEnd` and
// `MissNote`, followed by the lane's number, such as `Sing0`. Its parameters `IdleSpeed` and `SingLongSpeed` (with the
// lane's number) are set so that idleClip and each singLongClip last one beat.
class Character : public Component, public ICharacterSinger, public IBeatTickReceiver {
 public:
  static constexpr int LANES = 8;  // lanes 4 to 7 are lanes 0 to 3 with a second set of poses

  Ref<Animator> animator;
  std::string idleClip;                   // animation state that is played while not singing
  std::vector<std::string> singLongClip;  // animation states for long notes, one for each lane
  float idleSpeedScale = 1;               // how many times idleClip plays in a beat
  Ref<Sprite> icon, iconDie;              // faces on the health bar: normal, and while the character is losing
  Ref<Sprite> portraitLost;               // large picture, shown when the song is lost
  float offsetShowCam = 1;                // world units from the character's middle to the point that the camera looks at
  Ref<SceneObject> footTranform;          // object at the character's feet; null: the character itself
  Ref<SceneObject> focusCameraTranform;   // the camera looks at this object; null: see offsetShowCam
  Ref<SceneObject> crown;                 // object at the top of the head; a hat can be attached to it
  bool isBoyfriendTemplate = false;       // whether the pictures face left, like those of the player's characters
  float characterSelectionScale = 1;      // scale on selection screens, and on a stage where this character replaces another
  Ref<ZarboColor> color;                  // tint; null: white
  Color colorChangeWhenMiss{85 / 255.0f, 40 / 255.0f, 193 / 255.0f, 1};
  bool isChosen = false;         // whether the player has chosen this character, which replaces the stage's own
  bool isSwapCharacter = false;  // whether the character is mirrored, so that its poses for left and right are swapped
  std::string tag;               // the character sings the notes with this tag, or with one of `tags`
  std::vector<std::string> tags;
  bool isCustomHealthBarColor = false;
  Color healthBarColor = Color::CLEAR;

  void Sing(int lane) override;
  void SingLongStart(int lane) override;
  void SingLongEnd(int lane) override;
  void MissNote(int lane) override;
  void Wobble();       // sways as if it had nearly lost its balance
  void Idle(int bpm);  // called on each beat
  void Tick(int bpm) override { Idle(bpm); }
  void FollowBeat(Event<int>& beat);  // subscribes Idle to the beat; a second call changes nothing

  void PlayAnimation(const std::string& clip);
  void PlayAnimationByName(const std::string& name);  // plays the clip with this name, or else one whose name contains it
  void ChangeAnimator(Ref<AnimationMachine> controller) { animator->controller = controller; }

  // Tint, transparency and sorting order; each applies to all the character's pictures
  void SetColor(Ref<ZarboColor> newColor);
  void ChangeColorWhenMiss(Color newColor) { colorChangeWhenMiss = newColor; }
  float GetAlpha() const { return tint.a; }
  void SetAlpha(float alpha);
  int GetSortingOrder() const { return sortingOrder; }
  void SetSortingOrder(int order);

  // Positions in the world
  glm::vec3 GetCenterPosition() const;
  glm::vec3 GetLeftPosition() const { return GetCenterPosition() - glm::vec3(offsetShowCam, 0, 0); }
  glm::vec3 GetRightPosition() const { return GetCenterPosition() + glm::vec3(offsetShowCam, 0, 0); }
  glm::vec3 GetBottomPosition() const;
  glm::vec3 GetFootPosition() const;
  void SetPosition(glm::vec3 footPosition);
  float GetHeight() const { return height; }  // height of `crown` in the rest pose, in local units
  glm::vec3 GetFocusScale() const { return glm::vec3(focusCameraTranform ? focusScale : 1); }
  SceneObject* GetFocusTransform() const { return focusCameraTranform.get(); }

  void OnWake() override;
  void OnDisable() override { isPlayingAnimation = false; }
  static void Describe(Type<Character>& type);

 private:
  struct Part {
    Ref<SpriteRenderer> picture;
    Color color;  // own colour of the picture, without the character's tint
  };

  bool FirePose(const char* pose, int lane);
  void FirePoseOfAnySet(const char* pose, int lane);
  void ResetLongSingTriggers();
  void UpdateAnimationSpeeds(float bpm);
  float LengthOf(const std::string& clip) const;
  Color NormalTint() const { return color ? color->Get() : Color::WHITE; }
  void SetTint(Color newTint);
  void EndMissTint(float seconds);
  void FadeToNormalTint(float seconds);

  float focusScale = 1;
  float height = 0;
  float lastBpm = 0;
  bool isPlayingAnimation = false;
  Ref<SpriteRenderer> spriteRenderer;  // main picture, which defines the character's position and size
  int sortingOrder = 0;                // sorting order of the frontmost picture
  std::vector<Part> parts;             // all pictures of the character
  Color tint;
};
