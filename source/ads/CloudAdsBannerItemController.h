#pragma once

#include "ads/CloudAdsBanner.h"
#include "ads/ImageLoader.h"
#include "engine/ui/Text.h"

// One banner on the screen. It is hidden until it has something to show.
class CloudAdsBannerItemController : public Component {
 public:
  Ref<ImageLoader> iconLoader, backgroundLoader;
  Ref<Text> content;

  void Show(const CloudAdsBanner& newBanner);
  void OnClick();

  void OnStart() override;
  static void Describe(Type<CloudAdsBannerItemController>& type);

 private:
  std::optional<CloudAdsBanner> banner;
};
