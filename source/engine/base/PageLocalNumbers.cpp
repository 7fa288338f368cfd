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

static std::string Between(const std::string& text, char before, char after) {
  const size_t start = text.find(before) + 1;
  return text.substr(start, text.find(after, start) - start);
}

LocalNumbers::LocalNumbers(const std::string& language) : formats(std::make_unique<Formats>(language)) {
  groupSeparator = Between(Group(1000), '1', '0');
  decimalSeparator = Between(Decimal(0.5, 1, 1), '0', '5');
}
LocalNumbers::~LocalNumbers() = default;

std::string LocalNumbers::Group(int64_t number) { return formats->Write(static_cast<double>(number), 0, 0, true); }

std::string LocalNumbers::Decimal(double number, int leastDigits, int mostDigits) {
  return formats->Write(number, leastDigits, mostDigits, false);
}
