#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "state/BannerData.h"

// The operator's order to get the newest version. Who gets it sees nothing but that, and each tap leads there.
class FrcUpdt : public Component {
 public:
  Ref<SceneObject> gShow;  // covers the whole screen

  void SetData(const BannerData& entry);
  void OnClick();

  void OnStart() override;
  static void Describe(Type<FrcUpdt>& type);

 private:
  void OnAdsDataReceived(const std::string& text);

  static inline std::vector<BannerData> listBanner;  // of the latest answer that had a list
  std::string url;
};
