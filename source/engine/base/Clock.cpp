#include "engine/base/Clock.h"

#include <chrono>

using namespace std::chrono;

namespace {

constexpr sys_days FIRST_DAY = year{1} / 1 / 1;

sys_days Day(const Date& date) {
  return year{date.year} / month(static_cast<unsigned>(date.month)) / day(static_cast<unsigned>(date.day));
}

}  // namespace

int Date::DayOfWeek() const { return static_cast<int>(weekday(Day(*this)).c_encoding()); }

int64_t Date::Seconds() const {
  return duration_cast<seconds>(Day(*this) - FIRST_DAY).count() + hour * 3600 + minute * 60 + second;
}

Date Date::FromSeconds(int64_t total) {
  const sys_days day = FIRST_DAY + floor<days>(seconds(total));
  const year_month_day date(day);
  const auto rest = static_cast<int>(total - duration_cast<seconds>(day - FIRST_DAY).count());
  return {static_cast<int>(date.year()),
          static_cast<int>(static_cast<unsigned>(date.month())),
          static_cast<int>(static_cast<unsigned>(date.day())),
          rest / 3600,
          rest / 60 % 60,
          rest % 60};
}
