#include "engine/draw/Particles.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

#include "engine/Engine.h"
#include "engine/draw/DrawList.h"

REGISTER_TYPE(Particles);

static constexpr float UNIT = 0.01f;    // world units per pixel of the original picture
static constexpr size_t MOST = 10'000;  // most particles that one component shows at a time

static float Between(glm::vec2 leastAndMost) { return engine->random.Range(leastAndMost.x, leastAndMost.y); }

void Particles::Play() {
  for (Particles* each : Object().AllBelow<Particles>()) each->Start();
}

void Particles::Stop() {
  for (Particles* each : Object().AllBelow<Particles>()) each->isPlaying = false;
}

void Particles::Clear() {
  for (Particles* each : Object().AllBelow<Particles>()) each->particles.clear();
}

void Particles::Start() {
  isPlaying = true;
  played = owed = 0;
  for (int i = 0; i < burst && Emit(); ++i) {
  }
}

// Adds a particle. Returns false if there is no room for more.
bool Particles::Emit() {
  if (particles.size() >= MOST) {
    if (!std::exchange(isTooMany, true)) Log::Error("{}: more than {} at a time can't be shown", Path(), MOST);
    return false;
  }
  const float way = glm::radians(Between(direction));
  Particle& particle = particles.emplace_back();
  particle.position = {Between({-area.x / 2, area.x / 2}), Between({-area.y / 2, area.y / 2})};
  particle.velocity = Between(speed) * glm::vec2(std::cos(way), std::sin(way));
  particle.spin = Between(spin);
  particle.size = Between(size);
  particle.life = Between(life);
  particle.color = colors.empty() ? Color::WHITE : engine->random.Pick(colors);
  return true;
}

void Particles::OnEnable() {
  particles.clear();
  isPlaying = false;
  if (playsOnEnable) Start();
}

void Particles::OnUpdate() {
  const float delta = engine->clock.delta;
  for (Particle& particle : particles) {
    particle.age += delta;
    particle.velocity += gravity * delta;
    particle.position += particle.velocity * delta;
    particle.angle += particle.spin * delta;
  }
  std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.life; });
  if (!isPlaying) return;
  owed += rate * delta;
  while (owed >= 1 && Emit()) --owed;
  owed = std::min(owed, 1.0f);
  played += delta;
  if (played < duration) return;
  if (loop)
    Start();
  else
    isPlaying = false;
}

void Particles::OnDraw(DrawList& list, const glm::mat4& toWorld) {
  const Sprite* picture = sprite.get();
  if (!picture) return;
  const float unit = Object().rect ? 1 : UNIT, worldUnit = unit / UNIT;
  list.SetOrder(order, toWorld[3].z);
  for (const Particle& particle : particles) {
    const float part = particle.age / particle.life, scale = particle.size * (1 + (endSize - 1) * part);
    const float angle = glm::radians(particle.angle), s = std::sin(angle) * scale, c = std::cos(angle) * scale;
    const glm::vec2 place = particle.position * worldUnit;
    const glm::mat4 own = toWorld * glm::mat4{{c, s, 0, 0}, {-s, c, 0, 0}, {0, 0, 1, 0}, {place, 0, 1}};
    const glm::vec2 extent = picture->size * unit, lowerLeft = -extent * picture->pivot;
    const Color fading = particle.color.WithAlpha(particle.color.a * std::min(1.0f, 2 - 2 * part));
    list.AddQuad(picture->page, own, lowerLeft, lowerLeft + extent, picture->uvRect, fading);
  }
}

void Particles::Describe(Type<Particles>& type) {
  type.Field("sprite", &Particles::sprite)
      .Field("order", &Particles::order)
      .Field("burst", &Particles::burst)
      .Field("rate", &Particles::rate)
      .Field("duration", &Particles::duration)
      .Field("loop", &Particles::loop)
      .Field("playsOnEnable", &Particles::playsOnEnable)
      .Field("life", &Particles::life)
      .Field("speed", &Particles::speed)
      .Field("size", &Particles::size)
      .Field("endSize", &Particles::endSize)
      .Field("spin", &Particles::spin)
      .Field("direction", &Particles::direction)
      .Field("area", &Particles::area)
      .Field("gravity", &Particles::gravity)
      .Field("colors", &Particles::colors)
      .Action("Play", &Particles::Play)
      .Action("Stop", &Particles::Stop)
      .Action("Clear", &Particles::Clear);
}
