#pragma once

#include <functional>
#include <string>

#include "engine/ui/Graphic.h"

namespace DisplayUtils {

// Shows a picture from the web in an image. If the image has a LayoutElement, adapts its height to the picture. If the
// download fails, the image doesn't change. The caller must run the returned routine.
Routine LoadImageFromUrl(Ref<Image> targetImage, std::string imagePath, std::function<void()> completeCb,
                         std::function<void()> failCb, bool showLoading);

}  // namespace DisplayUtils
