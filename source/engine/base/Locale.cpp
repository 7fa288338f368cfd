#include "engine/base/Locale.h"

#include <unicode/locid.h>
#include <unicode/normalizer2.h>
#include <unicode/unistr.h>

#include <memory>

#include "engine/base/NumberFormat.h"

namespace Locale {

namespace {

// Machines without a locale of their own, such as test servers, use US English.
icu::Locale OfDevice() {
  const icu::Locale& locale = icu::Locale::getDefault();
  return std::string_view(locale.getVariant()) == "POSIX" ? icu::Locale::getUS() : locale;
}

// The formats are created once, not for every number.
std::unique_ptr<NumberFormat>& Numbers() {
  static auto numbers = std::make_unique<NumberFormat>(OfDevice().getName());
  return numbers;
}

std::string ToText(const icu::UnicodeString& text) {
  std::string out;
  return text.toUTF8String(out);
}

icu::UnicodeString FromText(std::string_view text) {
  return icu::UnicodeString::fromUTF8({text.data(), static_cast<int32_t>(text.size())});
}

}  // namespace

void Set(const std::string& name) {
  Numbers() = std::make_unique<NumberFormat>(icu::Locale::createCanonical(name.c_str()).getName());
}

std::string GroupDigits(int64_t number) { return Numbers()->GroupDigits(number); }
std::string FormatDecimal(double number, int leastDigits, int mostDigits) {
  return Numbers()->FormatDecimal(number, leastDigits, mostDigits);
}
std::string DecimalSeparator() { return Numbers()->decimalSeparator; }

// Always follows English rules, because the game's texts are English. Turkish rules, for example, would put a dot on the
// capital I.
std::string Upper(std::string_view text) { return ToText(FromText(text).toUpper(icu::Locale::getEnglish())); }

// Splits letters from their accents and leaves the accents out. The stroke of đ can't be split off, so đ is replaced.
std::string FoldAccents(std::string_view text) {
  UErrorCode error = U_ZERO_ERROR;
  const icu::UnicodeString apart = icu::Normalizer2::getNFDInstance(error)->normalize(FromText(text), error);
  icu::UnicodeString folded;
  for (int32_t i = 0; i < apart.length(); ++i) {
    const char16_t unit = apart[i];
    if (unit >= 0x300 && unit <= 0x36F) continue;
    folded += unit == u'đ' ? u'd' : unit == u'Đ' ? u'D' : unit;
  }
  return ToText(folded);
}

// Returns what a byte of UTF-8 text adds to the text's length in UTF-16 units. Only the first byte of a character counts: 2
// if the character has four bytes, otherwise 1.
static int UnitsAt(char byte) {
  const auto value = static_cast<unsigned char>(byte);
  return (value & 0xC0) == 0x80 ? 0 : value >= 0xF0 ? 2 : 1;
}

int Utf16Length(std::string_view text) {
  int units = 0;
  for (const char byte : text) units += UnitsAt(byte);
  return units;
}

std::string Utf16Prefix(std::string_view text, int count) {
  for (size_t i = 0; i < text.size(); ++i) {
    count -= UnitsAt(text[i]);
    if (count < 0) return std::string(text.substr(0, i));
  }
  return std::string(text);
}

}  // namespace Locale
