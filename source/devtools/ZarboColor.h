#pragma once

#include "engine/files/Resources.h"

// The tint of a character, and how many seconds it takes to get there.
class ZarboColor : public DataAsset {
 public:
  float r = 1, g = 1, b = 1, a = 1;
  float time = 0;

  static void Describe(Type<ZarboColor>& type);
};
