#include "engine/base/Clock.h"

#include <algorithm>
#include <chrono>
#include <ctime>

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

static constexpr Date EPOCH = {1970, 1, 1};

void Clock::SetDate(const Date& now) {
  date = now;
  unix = now.Seconds() - EPOCH.Seconds();
  setAt = real;
  dateWhenSet = now.Seconds();
  unixWhenSet = unix;
}

void Clock::SetDateOfDevice() {
  const std::time_t now = std::time(nullptr);
  std::tm local;
  tzset();  // the player may have travelled to another time zone
  localtime_r(&now, &local);
  SetDate({local.tm_year + 1900, local.tm_mon + 1, local.tm_mday, local.tm_hour, local.tm_min, std::min(local.tm_sec, 59)});
  unix = unixWhenSet = now;
}

void Clock::Advance(double seconds, double longest) {
  ++frame;
  realDelta = static_cast<float>(seconds);
  real += seconds;
  delta = static_cast<float>(std::min(seconds, longest) * scale);
  game += delta;
  scene += delta;
  const auto sinceSet = static_cast<int64_t>(real - setAt);
  date = Date::FromSeconds(dateWhenSet + sinceSet);
  unix = unixWhenSet + sinceSet;
}
