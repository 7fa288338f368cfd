#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "state/BannerData.h"

// If the backend demands an update, covers the whole screen, and opens the new version's page at each tap.
class FrcUpdt : public Component {
 public:
  Ref<SceneObject> gShow;  // covers the whole screen

  void SetData(const BannerData& entry);
  void OnClick();

  void OnStart() override;
  static void Describe(Type<FrcUpdt>& type);

 private:
  void OnAdsDataReceived(const std::string& text);

  static inline std::vector<BannerData> listBanner;  // the latest list that the server has sent
  std::string url;
};
