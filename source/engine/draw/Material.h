#pragma once

#include <map>
#include <string>

#include "engine/base/Color.h"
#include "engine/files/Resources.h"

// Named colours that several drawables share: a change shows on all of them. "_Color" tints everything drawn with the
// material; the other names mean something only to the code that reads them.
class Material : public DataAsset {
 public:
  std::map<std::string, Color> colors;

  Color Get(const std::string& colorName) const {
    const auto found = colors.find(colorName);
    return found == colors.end() ? Color::WHITE : found->second;
  }
  void Set(const std::string& colorName, Color color) { colors[colorName] = color; }

  static void Describe(Type<Material>& type);
};
