#include "ads/AdsData.h"

#include "engine/Engine.h"
#include "engine/base/Log.h"

AdsData* AdsData::Get() {
  auto* data = engine->resources.Load<AdsData>("AndroidAdsData");
  if (!data) Log::Error("AndroidAdsData is missing: there will be no advertisements");
  return data;
}

void AdsData::Describe(Type<AdsData>& type) {
  type.Field("SECONDARY_ADS_ID", &AdsData::SECONDARY_ADS_ID)
      .Field("inputPrimary", &AdsData::inputPrimary)
      .Field("mapping_primary_banner_id", &AdsData::mapping_primary_banner_id)
      .Field("mapping_primary_full_video_id", &AdsData::mapping_primary_full_video_id)
      .Field("mapping_primary_reward_video_id", &AdsData::mapping_primary_reward_video_id)
      .Field("mapping_primary_reward_full_id", &AdsData::mapping_primary_reward_full_id)
      .Field("mapping_primary_app_open_ad_id", &AdsData::mapping_primary_app_open_ad_id)
      .Field("primary_id", &AdsData::primary_id)
      .Field("primary_banner_id", &AdsData::primary_banner_id)
      .Field("primary_full_video_id", &AdsData::primary_full_video_id)
      .Field("primary_reward_video_id", &AdsData::primary_reward_video_id)
      .Field("primary_reward_full_id", &AdsData::primary_reward_full_id)
      .Field("primary_app_open_ad_id", &AdsData::primary_app_open_ad_id)
      .Field("secondary_full_video_id", &AdsData::secondary_full_video_id)
      .Field("secondary_full_reward_id", &AdsData::secondary_full_reward_id);
}
REGISTER_TYPE(AdsData);
