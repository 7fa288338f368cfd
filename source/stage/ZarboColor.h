#pragma once

#include "engine/base/Color.h"
#include "engine/files/Resources.h"

// The light that a character stands in, and how many seconds it takes to get there.
class ZarboColor : public DataAsset {
 public:
  float r = 1, g = 1, b = 1, a = 1;
  float time = 0;

  Color Get() const { return {r, g, b, a}; }

  static void Describe(Type<ZarboColor>& type);
};
