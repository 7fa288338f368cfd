#pragma once

#include <functional>
#include <string>

#include "engine/ui/Graphic.h"

namespace DisplayUtils {

// Shows a picture from the web in an image, and adapts the image's height to it. If the download fails, the image doesn't
// change. The caller must run the returned routine.
Routine LoadImageFromUrl(Ref<Image> targetImage, std::string imagePath, std::function<void()> completeCb,
                         std::function<void()> failCb, bool showLoading);

}  // namespace DisplayUtils
