#pragma once

#include "core/Singleton.h"
#include "engine/draw/Material.h"

// The hour at which a run is played. It turns with each run, never to the same one again, and fades in.
class GameTheme : public Singleton<GameTheme> {
 public:
  std::vector<Ref<SceneObject>> bgList;           // pictures, texts and particles in the theme's own colour
  std::vector<Ref<Material>> roadShaderList;      // ... as their "_TintColor", thinly
  std::vector<Ref<Material>> platformShaderList;  // ... as their "_Color", brighter
  float roadAlpha = 0.4f, platformColorFactor = 1.3f;
  float tweenTime = 2;  // seconds

  // What a colour alone doesn't say: each hour has light of its own, and may have a guest
  Ref<Material> light;               // takes all colours of ...
  std::vector<Ref<Material>> hours;  // ... the one for the theme
  std::vector<Ref<SceneObject>> guests;

  int themeIndex = 0;
  Color currentGameColor = {0, 0, 0, 0};

  void RandomTheme();
  void SetTheme(int index);
  void SetColor(SceneObject& object, Color color);

  static void Describe(Type<GameTheme>& type);

 private:
  void Fade(Material& material, const std::string& name, Color to);
};
