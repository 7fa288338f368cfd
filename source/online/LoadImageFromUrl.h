#pragma once

#include <functional>
#include <string>

#include "engine/ui/Graphic.h"

namespace DisplayUtils {

// For the caller to run: shows a picture from the web, and lets the image's layout make room for its shape. Where there is
// none, the image stays as it is.
Routine LoadImageFromUrl(Ref<Image> targetImage, std::string imagePath, std::function<void()> completeCb,
                         std::function<void()> failCb, bool showLoading);

}  // namespace DisplayUtils
