#pragma once

#include <vector>

#include "engine/draw/Material.h"
#include "engine/scene/SceneObject.h"

// Small switches for whoever puts a screen together.

// Takes other objects along when it is shown or hidden.
class ObjectDisplayController : public Component {
 public:
  std::vector<Ref<SceneObject>> listObjectsEnable;   // seen together with it
  std::vector<Ref<SceneObject>> listObjectsDisable;  // seen in its place

  void Show() { Switch(true); }
  void Hide() { Switch(false); }

  static void Describe(Type<ObjectDisplayController>& type);

 private:
  void Switch(bool isShown);
};

// Once it has disappeared, with whatever it lies in, it stays hidden until it is shown itself.
class HideOnDisable : public Component {
 public:
  void OnDisable() override { Object().Hide(); }
  static void Describe(Type<HideOnDisable>&) {}
};

// Gives everything that shares a material one of some colours, by chance.
class ChangeMaterialColor : public Component {
 public:
  Ref<Material> targetMaterial;
  std::vector<Color> colors;

  void ChangeColor();

  static void Describe(Type<ChangeMaterialColor>& type);
};

class UiUtil : public Component {
 public:
  void OpenStore();  // this game's own page

  static void Describe(Type<UiUtil>& type);
};
