#include "core/StringUtils.h"

#include <fmt/ranges.h>
#include <unicode/unistr.h>

#include <algorithm>
#include <cmath>
#include <unordered_map>

#include "engine/base/Locale.h"
#include "engine/base/Numbers.h"

namespace {

struct Fold {
  char plain;
  std::string_view letters;
};
constexpr Fold FOLDS[] = {{'a', "áàảãạâấầẩẫậăắằẳẵặ"},
                          {'A', "ÁÀẢÃẠÂẤẦẨẪẬĂẮẰẲẴẶ"},
                          {'d', "đ"},
                          {'D', "Đ"},
                          {'e', "éèẻẽẹêếềểễệ"},
                          {'E', "ÉÈẺẼẸÊẾỀỂỄỆ"},
                          {'i', "íìỉĩị"},
                          {'I', "ÍÌỈĨỊ"},
                          {'o', "óòỏõọôốồổỗộơớờởỡợ"},
                          {'O', "ÓÒỎÕỌÔỐỒỔỖỘƠỚỜỞỠỢ"},
                          {'u', "úùủũụưứừửữự"},
                          {'U', "ÚÙỦŨỤƯỨỪỬỮỰ"},
                          {'y', "ýỳỷỹỵ"},
                          {'Y', "ÝỲỶỸỴ"}};

// Returns the first letter of a UTF-8 text. A letter can be several bytes long.
std::string_view FirstLetter(std::string_view text) {
  size_t size = 1;
  while (size < text.size() && (static_cast<unsigned char>(text[size]) & 0xC0) == 0x80) ++size;
  return text.substr(0, size);
}

std::unordered_map<std::string_view, char> PlainLetters() {
  std::unordered_map<std::string_view, char> plain;
  for (const Fold& fold : FOLDS)
    for (std::string_view rest = fold.letters; !rest.empty(); rest.remove_prefix(FirstLetter(rest).size()))
      plain[FirstLetter(rest)] = fold.plain;
  return plain;
}

constexpr std::string_view ALPHANUMERIC = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
constexpr std::string_view SYMBOLS = "!#$%&'*+/=?^_`{|}~-";

bool ConsistsOf(std::string_view part, std::string_view letters, std::string_view symbols) {
  const auto fits = [&](char c) { return letters.find(c) != letters.npos || symbols.find(c) != symbols.npos; };
  return !part.empty() && std::ranges::all_of(part, fits);
}

bool IsName(const std::string& part) { return ConsistsOf(part, ALPHANUMERIC, SYMBOLS); }

bool IsLabel(const std::string& part) {
  return ConsistsOf(part, ALPHANUMERIC, "-") && part.front() != '-' && part.back() != '-';
}

}  // namespace

namespace StringUtils {

std::string getNumberDot(double number) { return Locale::GroupDigits(std::llround(number)); }

std::string ConvertStringToUnUnicode(std::string_view text) {
  static const std::unordered_map<std::string_view, char> PLAIN = PlainLetters();
  std::string folded;
  for (; !text.empty(); text.remove_prefix(FirstLetter(text).size())) {
    const std::string_view letter = FirstLetter(text);
    const auto found = letter.size() > 1 ? PLAIN.find(letter) : PLAIN.end();
    if (found == PLAIN.end())
      folded += letter;
    else
      folded += found->second;
  }
  return folded;
}

std::string convertToUnSign3(std::string_view text) { return Locale::FoldAccents(text); }

std::string FoldCase(std::string_view text) {
  std::string folded(text);
  const auto isAscii = [](char c) { return static_cast<unsigned char>(c) < 0x80; };
  if (std::ranges::all_of(text, isAscii)) {  // shortcut for ASCII, which is enough for nearly all names
    std::ranges::transform(text, folded.begin(),
                           [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; });
    return folded;
  }
  folded.clear();
  return icu::UnicodeString::fromUTF8(icu::StringPiece(text.data(), static_cast<int>(text.size())))
      .foldCase()
      .toUTF8String(folded);
}

std::string_view Trim(std::string_view text) {
  constexpr std::string_view BLANKS = " \t\r\n";
  const size_t first = text.find_first_not_of(BLANKS);
  return first == text.npos ? "" : text.substr(first, text.find_last_not_of(BLANKS) + 1 - first);
}

bool EmailValidate(std::string_view text) {
  if (text.ends_with('\n')) text.remove_suffix(1);
  const size_t at = text.find('@');
  if (at == text.npos) return false;
  const auto names = Split(text.substr(0, at), '.'), labels = Split(text.substr(at + 1), '.');
  return !names.empty() && std::ranges::all_of(names, IsName) && labels.size() > 1 && std::ranges::all_of(labels, IsLabel);
}

std::vector<std::string> Split(std::string_view text, char separator) {
  std::vector<std::string> parts;
  if (text.empty()) return parts;
  for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1))
    parts.emplace_back(text.substr(0, end));
  parts.emplace_back(text);
  return parts;
}

std::string Join(const std::vector<std::string>& parts, std::string_view separator) {
  return fmt::format("{}", fmt::join(parts, separator));
}

std::optional<float> ParseFloat(const std::string& text) {
  const std::optional<double> number = ParseNumber(text);
  if (!number || !(std::abs(*number) < 1e6)) return std::nullopt;
  return static_cast<float>(*number);
}

}  // namespace StringUtils
