#pragma once

#include "core/Singleton.h"
#include "engine/draw/Material.h"

// The colour themes of the ball-hopping mode, such as fog or dawn. Whenever a song starts, the theme changes at random.
class GameTheme : public Singleton<GameTheme> {
 public:
  std::vector<Ref<SceneObject>> bgList;           // pictures, texts and particles that take the theme's colour
  std::vector<Ref<Material>> roadShaderList;      // their "_TintColor" fades to the theme's colour, at the opacity roadAlpha
  std::vector<Ref<Material>> platformShaderList;  // their "_Color" fades to the theme's colour times platformColorFactor
  float roadAlpha = 0.4f, platformColorFactor = 1.3f;
  float tweenTime = 2;  // seconds

  Ref<Material> light;                   // the colours of water and road; they fade to those of the current theme
  std::vector<Ref<Material>> hours;      // for each theme, such as dawn, a material with its colours for `light`
  std::vector<Ref<SceneObject>> guests;  // objects that are only shown during their theme; one for each theme, or null

  int themeIndex = 0;
  Color currentGameColor = {0, 0, 0, 0};

  void RandomTheme();
  void SetTheme(int index);
  void SetColor(SceneObject& object, Color color);

  static void Describe(Type<GameTheme>& type);

 private:
  void Fade(Material& material, const std::string& name, Color to);
};
