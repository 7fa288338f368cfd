#include "select/PlayerProperty.h"

#include <glm/trigonometric.hpp>

#include "core/CommonExtensions.h"
#include "engine/draw/SpriteRenderer.h"
#include "select/WeaponSelect.h"
#include "stage/Character.h"
#include "stage/MapData.h"

REGISTER_TYPE(PlayerProperty);
REGISTER_TYPE(WeaponProperty);

void PlayerProperty::Describe(Type<PlayerProperty>& type) {
  type.Field("scale", &PlayerProperty::scale).Field("offsetPosition", &PlayerProperty::offsetPosition);
}

void WeaponProperty::Describe(Type<WeaponProperty>& type) {
  type.Field("offsetPosition", &WeaponProperty::offsetPosition)
      .Field("offsetRotation", &WeaponProperty::offsetRotation)
      .Field("offsetScale", &WeaponProperty::offsetScale);
}

void PlayerProperty::OnUpdate() {
  const Ref<MapData>& stage = MapData::ins;
  const bool isNowPlayers = stage && stage->myPlayer && stage->myPlayer == Object().GetAbove<Character>();
  if (std::exchange(isPlayers, isNowPlayers) == isNowPlayers) return;
  const SceneObject* weapon = isPlayers ? WeaponSelect::GetWeapon() : nullptr;
  if (weapon)
    Hold(*weapon);
  else
    Drop();
}

void PlayerProperty::Drop() { CommonExtensions::DestroyAllChildren(Object()); }

void PlayerProperty::Hold(const SceneObject& weapon) {
  Drop();
  SceneObject& held = Instantiate(weapon, &Object());
  const auto& how = held.Need<WeaponProperty>();
  held.scale = how.offsetScale * scale;
  held.rotation = glm::degrees(how.offsetRotation);
  held.position = how.offsetPosition + offsetPosition;
  // Adds the arm's sorting order to the item's pictures, so that they are drawn together with the arm.
  const auto* arm = Object().GetAbove<SpriteRenderer>();
  for (auto* picture : held.AllBelow<SpriteRenderer>(SceneObject::Search::ALL)) picture->order += arm ? arm->order : 0;
}
