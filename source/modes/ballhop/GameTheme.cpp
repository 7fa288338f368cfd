#include "modes/ballhop/GameTheme.h"

#include "engine/draw/Particles.h"
#include "engine/motion/Tween.h"
#include "tuning/SkipballConfig.h"

void GameTheme::RandomTheme() {
  const int count = static_cast<int>(SkipballConfig::THEME_COLORS.size());
  SetTheme((themeIndex + engine->random.Range(1, count)) % count);
}

void GameTheme::SetTheme(int index) {
  const auto theme = static_cast<size_t>(index);
  const Color color = SkipballConfig::THEME_COLORS.at(theme);
  themeIndex = index;
  currentGameColor = color;
  for (const Ref<SceneObject>& object : bgList)
    if (object) SetColor(*object, color);
  for (const Ref<Material>& road : roadShaderList) Fade(*road, "_TintColor", color.WithAlpha(roadAlpha));
  const float f = platformColorFactor;
  for (const Ref<Material>& platform : platformShaderList) Fade(*platform, "_Color", color * Color(f, f, f, 1));
  if (theme < hours.size())
    for (const auto& [name, hourColor] : hours[theme]->colors) Fade(*light, name, hourColor);
  for (size_t i = 0; i < guests.size(); ++i)
    if (guests[i]) guests[i]->SetActive(i == theme);
}

void GameTheme::SetColor(SceneObject& object, Color color) {
  TweenColor(object, color, tweenTime);
  if (auto* particles = object.Get<Particles>()) particles->colors = {color, Color::WHITE};
}

void GameTheme::Fade(Material& material, const std::string& name, Color to) {
  TweenColor(
      material, [&material, name] { return material.Get(name); }, [&material, name](Color now) { material.Set(name, now); },
      to, tweenTime);
}

void GameTheme::Describe(Type<GameTheme>& type) {
  type.Field("bgList", &GameTheme::bgList)
      .Field("roadShaderList", &GameTheme::roadShaderList)
      .Field("platformShaderList", &GameTheme::platformShaderList)
      .Field("roadAlpha", &GameTheme::roadAlpha)
      .Field("platformColorFactor", &GameTheme::platformColorFactor)
      .Field("tweenTime", &GameTheme::tweenTime)
      .Field("light", &GameTheme::light)
      .Field("hours", &GameTheme::hours)
      .Field("guests", &GameTheme::guests)
      .Action("RandomTheme", &GameTheme::RandomTheme)
      .Action("SetTheme", &GameTheme::SetTheme);
}
REGISTER_TYPE(GameTheme);
