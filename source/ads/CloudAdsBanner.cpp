#include "ads/CloudAdsBanner.h"

#include <unicode/unistr.h>

#include <regex>

#include "online/ApplicationClient.h"
#include "state/stores/LocalRepositories.h"

// Replaces the escapes in a banner's text, and throws if one is broken. The banner service escapes texts once more than JSON
// needs, so a line break arrives as a backslash and an n.
static std::string Unescape(const std::string& text) {
  static const std::regex KNOWN(
      R"(\\([nrtfvabe]|x[0-9a-fA-F]{2}|u[0-9a-fA-F]{4}|[0-7]{1,3}|c[A-Za-z@\[\\\]^_]|[^A-Za-z0-9_]))");
  std::smatch escape;
  for (auto at = text.begin(); (at = std::find(at, text.end(), '\\')) != text.end(); at += escape.length())
    if (!std::regex_search(at, text.end(), escape, KNOWN, std::regex_constants::match_continuous))
      throw std::runtime_error("a banner's text has a broken escape: " + text);
  std::string plain;
  return icu::UnicodeString::fromUTF8(text).unescape().toUTF8String(plain);
}

static BannerKind KindOf(const RawCloudAdsBanner& raw) {
  if (const auto kind = EnumFromName<BannerKind>(raw.adsId)) return *kind;
  throw std::runtime_error("Banner " + raw.id + " has incorrect ads id: " + raw.adsId);
}

CloudAdsBanner::CloudAdsBanner(const RawCloudAdsBanner& raw)
    : Id(raw.id),
      AdsId(raw.adsId),
      Content(Unescape(raw.text)),
      GameUrl(raw.url),
      BackgroundUrl(raw.bgUrl),
      IconUrl(raw.imageUrl),
      kind(KindOf(raw)) {}

bool CloudAdsBanner::Available() const { return !LocalRepositories::Instance().GetBannerStore().IsClicked(Id); }

void CloudAdsBanner::OnClick() const {
  LocalRepositories::Instance().GetBannerStore().SetClicked(Id);
  ApplicationClient::Instance->adsBannerClient.OnAdsBannerClicked({.bannerId = Id});
}

std::optional<CloudAdsBanner> CloudAdsBanner::GetBanner(const CloudAdsBannerCollection& collection, BannerKind kind) {
  const auto first = [&](const std::string* id) -> std::optional<CloudAdsBanner> {
    for (const RawCloudAdsBanner& raw : collection.banners)
      if (const CloudAdsBanner banner(raw); banner.kind == kind && (!id || banner.Id == *id) && banner.Available())
        return banner;
    return {};
  };
  for (const std::string& preferred : collection.bannerOrders)
    if (const auto banner = first(&preferred)) return banner;
  return first(nullptr);
}
