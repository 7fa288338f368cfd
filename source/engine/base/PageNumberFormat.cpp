#include <cstdlib>

#include "engine/base/NumberFormat.h"

extern "C" char* PageWriteNumber(const char* language, double number, int leastDigits, int mostDigits, bool isGrouped);

struct NumberFormat::Formats {
  std::string language;
  std::string Write(double number, int leastDigits, int mostDigits, bool isGrouped) const {
    const std::unique_ptr<char, void (*)(void*)> written(
        PageWriteNumber(language.c_str(), number, leastDigits, mostDigits, isGrouped), std::free);
    return written.get();
  }
};

NumberFormat::NumberFormat(const std::string& language) : formats(std::make_unique<Formats>(language)) {
  const std::string half = FormatDecimal(0.5, 1, 1);
  decimalSeparator = half.substr(1, half.size() - 2);  // what stands between the two digits of "0.5"
}
NumberFormat::~NumberFormat() = default;

std::string NumberFormat::GroupDigits(int64_t number) { return formats->Write(static_cast<double>(number), 0, 0, true); }

std::string NumberFormat::FormatDecimal(double number, int leastDigits, int mostDigits) {
  return formats->Write(number, leastDigits, mostDigits, false);
}
