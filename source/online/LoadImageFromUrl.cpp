#include "online/LoadImageFromUrl.h"

#include "core/CommonUtils.h"
#include "core/Picture.h"
#include "engine/ui/Layout.h"
#include "ui/AlphaLoading.h"

Routine DisplayUtils::LoadImageFromUrl(Ref<Image> targetImage, std::string imagePath, std::function<void()> completeCb,
                                       std::function<void()> failCb, bool showLoading) {
  std::optional<ScreenCover> cover;
  if (showLoading) cover.emplace();
  std::optional<Picture> picture;
  try {
    co_await Picture::Fetch(imagePath, picture);
  } catch (const std::exception&) {  // failCb is called below
  }
  cover.reset();
  if (!picture || !targetImage) co_return CommonUtils::InvokeSafe(failCb);
  PictureKeeper::Show(*targetImage, picture->MakeSprite(imagePath));
  SceneObject& element = targetImage->Object();
  const glm::vec2 size = targetImage->sprite->size;
  if (auto* layout = element.Get<LayoutElement>()) layout->preferred.y = element.rect->size.x / size.x * size.y;
  CommonUtils::InvokeSafe(completeCb);
}
