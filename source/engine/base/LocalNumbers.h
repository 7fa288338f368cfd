#pragma once

#include <cstdint>
#include <memory>
#include <string>

// Numbers as one language writes them. Digits are always 0 to 9: our letters have no others. No minus stands before a zero.
class LocalNumbers {
 public:
  explicit LocalNumbers(const std::string& language);
  ~LocalNumbers();

  std::string Group(int64_t number);
  std::string Decimal(double number, int leastDigits, int mostDigits);  // half away from zero
  std::string decimalSeparator;

 private:
  struct Formats;
  const std::unique_ptr<Formats> formats;
};
