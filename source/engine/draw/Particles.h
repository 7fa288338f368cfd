#pragma once

#include <vector>

#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"

// Small pictures that fly off and fade. They move with their object and are mirrored with it; on a canvas a world unit is
// 100 canvas units.
class Particles : public Drawable {
 public:
  static constexpr StartRank START_RANK = StartRank::PUPPET;

  Ref<Sprite> sprite;
  int order = 0;
  int burst = 0;       // how many at once when it starts
  float rate = 0;      // how many a second while it plays
  float duration = 1;  // of one play, in seconds
  bool loop = false;
  bool playsOnEnable = false;
  glm::vec2 life{0.5f, 1};      // least and most seconds of one particle
  glm::vec2 speed{1, 2};        // least and most, in world units a second
  glm::vec2 size{1};            // least and most scale of the picture
  float endSize = 1;            // the part of it that is left at the end of its life
  glm::vec2 spin{0};            // least and most degrees a second
  glm::vec2 direction{0, 360};  // least and most, in degrees; 90 is up
  glm::vec2 area{0};            // the rectangle they start in
  glm::vec2 gravity{0};
  std::vector<Color> colors = {Color::WHITE};  // one is picked for each new particle

  void Play();  // with those on active objects below
  void Stop();  // no new ones; those that fly fly on. Those below as well
  void Clear();
  bool IsPlaying() const { return isPlaying; }

  void OnEnable() override;
  void OnUpdate() override;
  void OnDraw(DrawList& list, const glm::mat4& toWorld) override;
  static void Describe(Type<Particles>& type);

 private:
  struct Particle {
    glm::vec2 position{0}, velocity{0};
    float angle = 0, spin = 0, size = 1, age = 0, life = 1;
    Color color;
  };
  void Start();
  bool Emit();

  std::vector<Particle> particles;
  float played = 0, owed = 0;
  bool isPlaying = false;
  bool isTooMany = false;
};
