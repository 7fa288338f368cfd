#include "engine/base/NumberFormat.h"

#include <unicode/numberformatter.h>
#include <unicode/unistr.h>

#include <map>

using icu::number::LocalizedNumberFormatter;

struct NumberFormat::Formats {
  LocalizedNumberFormatter grouped, ungrouped;
  std::map<std::pair<int, int>, LocalizedNumberFormatter> decimals;

  const LocalizedNumberFormatter& WithDigits(int least, int most) {
    const auto [place, isNew] = decimals.try_emplace({least, most});
    if (isNew) place->second = ungrouped.precision(icu::number::Precision::minMaxFraction(least, most));
    return place->second;
  }
};

static icu::NumberingSystem* Latin() {
  UErrorCode error = U_ZERO_ERROR;
  return icu::NumberingSystem::createInstanceByName("latn", error);
}

static std::string ToText(const icu::UnicodeString& text) {
  std::string out;
  return text.toUTF8String(out);
}

NumberFormat::NumberFormat(const std::string& language) : formats(std::make_unique<Formats>()) {
  using namespace icu::number;
  const icu::Locale locale(language.c_str());
  const auto plain = NumberFormatter::withLocale(locale)
                         .adoptSymbols(Latin())
                         .sign(UNUM_SIGN_NEGATIVE)
                         .roundingMode(UNUM_ROUND_HALFUP);  // rounds 0.5 to 1 and -0.5 to -1
  formats->grouped = plain.grouping(UNUM_GROUPING_ON_ALIGNED).precision(Precision::integer());
  formats->ungrouped = plain.grouping(UNUM_GROUPING_OFF);
  UErrorCode error = U_ZERO_ERROR;
  const icu::DecimalFormatSymbols symbols(locale, *std::unique_ptr<icu::NumberingSystem>(Latin()), error);
  decimalSeparator = ToText(symbols.getConstSymbol(icu::DecimalFormatSymbols::kDecimalSeparatorSymbol));
}
NumberFormat::~NumberFormat() = default;

std::string NumberFormat::GroupDigits(int64_t number) {
  UErrorCode error = U_ZERO_ERROR;
  return ToText(formats->grouped.formatInt(number, error).toString(error));
}

std::string NumberFormat::FormatDecimal(double number, int leastDigits, int mostDigits) {
  UErrorCode error = U_ZERO_ERROR;
  return ToText(formats->WithDigits(leastDigits, mostDigits).formatDouble(number, error).toString(error));
}
