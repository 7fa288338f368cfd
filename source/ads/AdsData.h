#pragma once

#include <string>

#include "ads/MappingKey.h"
#include "engine/files/Resources.h"

// The ids of this game and of its ad placements at the two advertising networks.
class AdsData : public DataAsset {
 public:
  std::string SECONDARY_ADS_ID;
  // inputPrimary and the mapping_ fields are for authors' tools. The game doesn't use them.
  std::string inputPrimary;
  MappingKey mapping_primary_banner_id, mapping_primary_full_video_id, mapping_primary_reward_video_id,
      mapping_primary_reward_full_id, mapping_primary_app_open_ad_id;
  std::string primary_id, primary_banner_id, primary_full_video_id, primary_reward_video_id, primary_reward_full_id,
      primary_app_open_ad_id;
  std::string secondary_full_video_id = "video", secondary_full_reward_id = "rewardedVideo";

  static AdsData* Get();  // null, with an error in the log, if the game was packed without this asset

  static void Describe(Type<AdsData>& type);
};
