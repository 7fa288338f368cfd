#pragma once

#include "core/Singleton.h"
#include "engine/draw/Material.h"

// The colour themes of the ball-hopping mode, such as fog or dawn. Whenever a song starts, the theme changes at random.
class GameTheme : public Singleton<GameTheme> {
 public:
  std::vector<Ref<SceneObject>> bgList;       // pictures, texts and particles that take the theme's colour
  std::vector<Ref<Material>> roadShaderList;  // materials whose "_TintColor" fades to the theme colour at alpha roadAlpha
  std::vector<Ref<Material>> platformShaderList;  // materials whose "_Color" fades to the theme colour * platformColorFactor
  float roadAlpha = 0.4f, platformColorFactor = 1.3f;
  float tweenTime = 2;  // seconds

  Ref<Material> light;                   // material with the colours of water and road, which change smoothly with the theme
  std::vector<Ref<Material>> hours;      // one material for each theme, with the colours that `light` takes in that theme
  std::vector<Ref<SceneObject>> guests;  // for each theme, an object that is only shown during that theme, or null

  int themeIndex = 0;
  Color currentGameColor = {0, 0, 0, 0};

  void RandomTheme();
  void SetTheme(int index);
  void SetColor(SceneObject& object, Color color);

  static void Describe(Type<GameTheme>& type);

 private:
  void Fade(Material& material, const std::string& name, Color to);
};
