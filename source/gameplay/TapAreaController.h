#pragma once

#include <vector>

#include "engine/draw/SpriteRenderer.h"

// A hit line whose pictures are in two layers. A scene can draw each layer in front of the notes or behind them.
class TapAreaController : public Component {
 public:
  std::vector<Ref<SpriteRenderer>> sNotesLayer1, sNotesLayer2;

  void ChangeLayer1(int order) { SetOrder(sNotesLayer1, order); }
  void ChangeLayer2(int order) { SetOrder(sNotesLayer2, order); }

  static void Describe(Type<TapAreaController>& type);

 private:
  static void SetOrder(const std::vector<Ref<SpriteRenderer>>& pictures, int order);
};
