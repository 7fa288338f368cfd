#pragma once

#include <cstdint>
#include <memory>
#include <string>

// Numbers in the format of one language. Digits are always 0 to 9, because the game's font has no others. A zero never gets
// a minus sign: -0.04 without decimals is 0.
class NumberFormat {
 public:
  explicit NumberFormat(const std::string& language);
  ~NumberFormat();

  std::string GroupDigits(int64_t number);
  std::string FormatDecimal(double number, int leastDigits, int mostDigits);  // rounds halves away from zero
  std::string decimalSeparator;

 private:
  struct Formats;
  const std::unique_ptr<Formats> formats;
};
