#include <cstdlib>

#include "engine/base/LocalNumbers.h"

extern "C" char* PageWriteNumber(const char* language, double number, int leastDigits, int mostDigits, bool isGrouped);

struct LocalNumbers::Formats {
  std::string language;
  std::string Write(double number, int leastDigits, int mostDigits, bool isGrouped) const {
    const std::unique_ptr<char, void (*)(void*)> written(
        PageWriteNumber(language.c_str(), number, leastDigits, mostDigits, isGrouped), std::free);
    return written.get();
  }
};

LocalNumbers::LocalNumbers(const std::string& language) : formats(std::make_unique<Formats>(language)) {
  const std::string half = Decimal(0.5, 1, 1);
  decimalSeparator = half.substr(1, half.size() - 2);  // "0.5" without its digits
}
LocalNumbers::~LocalNumbers() = default;

std::string LocalNumbers::Group(int64_t number) { return formats->Write(static_cast<double>(number), 0, 0, true); }

std::string LocalNumbers::Decimal(double number, int leastDigits, int mostDigits) {
  return formats->Write(number, leastDigits, mostDigits, false);
}
