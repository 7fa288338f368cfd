#pragma once

#include <optional>
#include <string>

#include "engine/base/Enum.h"
#include "state/stores/CloudAdsBannerCollection.h"

// Where a banner is shown, by the names that the banner service has for it.
enum class BannerKind { HomeFullScreenAdsBanner, HomeAdsBanner, SupportAdsBanner };

template <>
inline constexpr EnumName<BannerKind> ENUM_NAMES<BannerKind>[] = {{BannerKind::HomeFullScreenAdsBanner, "home-fullscreen"},
                                                                  {BannerKind::HomeAdsBanner, "home-banner"},
                                                                  {BannerKind::SupportAdsBanner, "support"}};

// A banner for another game, ready to be shown. Once it has been tapped, this player never sees it again.
struct CloudAdsBanner {
  explicit CloudAdsBanner(const RawCloudAdsBanner& raw);  // throws when nobody knows its place, or its text is broken

  std::string Id, AdsId, Content, GameUrl, BackgroundUrl, IconUrl;
  BannerKind kind;

  bool HasBackground() const { return !BackgroundUrl.empty(); }
  bool Available() const;
  void OnClick() const;  // the banner service hears of it

  // The one that the collection prefers, of those that are available
  static std::optional<CloudAdsBanner> GetBanner(const CloudAdsBannerCollection& collection, BannerKind kind);
};
