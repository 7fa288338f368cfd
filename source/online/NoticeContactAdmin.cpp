#include "online/NoticeContactAdmin.h"

#include <algorithm>

#include "core/StringUtils.h"
#include "online/GeoCountry.h"
#include "tuning/GameConstants.h"

void NoticeContactAdmin::OnStart() {
  Run(GeoCountry::GetCurrentGeoCountry(
      [this](bool success, const std::string& code) { OnGeoCountryResult(success, code); }));
}

void NoticeContactAdmin::OnGeoCountryResult(bool success, const std::string& countryCode) {
  const std::vector<std::string> countries = StringUtils::Split(GameConstants::NOTICE_COUNTRIES, ',');
  if (success && std::ranges::count(countries, countryCode) > 0) bg->Show();
}
REGISTER_TYPE(NoticeContactAdmin);
