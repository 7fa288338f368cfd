#pragma once

#include <vector>

#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"

// Emits small pictures that fly off and fade. If the object moves, they move with it. Lengths are in world units; on a
// canvas, a world unit is 100 canvas units.
class Particles : public Drawable {
 public:
  static constexpr StartRank START_RANK = StartRank::PUPPET;

  Ref<Sprite> sprite;
  int order = 0;
  int burst = 0;       // number of particles emitted all at once when emitting starts or restarts
  float rate = 0;      // number of particles emitted per second
  float duration = 1;  // seconds until emitting stops, or restarts if `loop` is set
  bool loop = false;
  bool playsOnEnable = false;
  glm::vec2 life{0.5f, 1};      // minimum and maximum lifetime of a particle, in seconds
  glm::vec2 speed{1, 2};        // minimum and maximum initial speed of a particle, in world units per second
  glm::vec2 size{1};            // minimum and maximum scale of the picture
  float endSize = 1;            // size of a particle at the end of its life, relative to its initial size
  glm::vec2 spin{0};            // minimum and maximum speed of rotation, in degrees per second
  glm::vec2 direction{0, 360};  // minimum and maximum angle of flight, in degrees; 0 is right, 90 is up
  glm::vec2 area{0};            // size of the rectangle in which particles start
  glm::vec2 gravity{0};
  std::vector<Color> colors = {Color::WHITE};  // each particle gets one of these colours at random

  void Play();  // also plays the Particles of all active descendants of this object
  void Stop();  // stops this object and its descendants from emitting; existing particles fly on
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
