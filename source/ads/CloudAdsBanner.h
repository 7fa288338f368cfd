#pragma once

#include <optional>
#include <string>

#include "engine/base/Enum.h"
#include "state/stores/CloudAdsBannerCollection.h"

// The places for banners, with the names that the banner service uses for them.
enum class BannerKind { HomeFullScreenAdsBanner, HomeAdsBanner, SupportAdsBanner };

template <>
inline constexpr EnumName<BannerKind> ENUM_NAMES<BannerKind>[] = {{BannerKind::HomeFullScreenAdsBanner, "home-fullscreen"},
                                                                  {BannerKind::HomeAdsBanner, "home-banner"},
                                                                  {BannerKind::SupportAdsBanner, "support"}};

// A banner for another game, ready to be shown. Once it has been tapped, this player never sees it again.
struct CloudAdsBanner {
  explicit CloudAdsBanner(const RawCloudAdsBanner& raw);  // throws if raw.adsId is unknown, or raw.text has a broken escape

  std::string Id, AdsId, Content, GameUrl, BackgroundUrl, IconUrl;
  BannerKind kind;

  bool HasBackground() const { return !BackgroundUrl.empty(); }
  bool Available() const;
  void OnClick() const;  // hides the banner from this player for good, and reports the tap to the banner service

  // Returns the first available banner of this kind, in the collection's order of preference
  static std::optional<CloudAdsBanner> GetBanner(const CloudAdsBannerCollection& collection, BannerKind kind);
};
