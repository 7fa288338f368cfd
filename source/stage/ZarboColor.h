#pragma once

#include "engine/base/Color.h"
#include "engine/files/Resources.h"

// A tint for characters, and how many seconds the change to this tint takes.
class ZarboColor : public DataAsset {
 public:
  float r = 1, g = 1, b = 1, a = 1;
  float time = 0;

  Color Get() const { return {r, g, b, a}; }

  static void Describe(Type<ZarboColor>& type);
};
