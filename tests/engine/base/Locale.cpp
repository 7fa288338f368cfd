#include "engine/base/Locale.h"

#include <gtest/gtest.h>

namespace {

struct LocaleTest : testing::Test {
  ~LocaleTest() override { Locale::Set("en_US"); }
};

TEST_F(LocaleTest, NumbersFollowTheLanguage) {
  const struct {
    const char *language, *grouped, *small, *decimal;
  } CASES[] = {
      {"en_US", "-1,234,567", "1,234", "2.5"},    {"de_DE", "-1.234.567", "1.234", "2,5"},
      {"es_ES", "-1.234.567", "1.234", "2,5"},    {"vi_VN", "-1.234.567", "1.234", "2,5"},
      {"hi_IN", "-12,34,567", "1,234", "2.5"},    {"ar_EG", "\u200E-1,234,567", "1,234", "2.5"},
      {"nonsense", "-1,234,567", "1,234", "2.5"},
  };
  for (const auto& expected : CASES) {
    Locale::Set(expected.language);
    EXPECT_EQ(Locale::GroupDigits(-1234567), expected.grouped) << expected.language;
    EXPECT_EQ(Locale::GroupDigits(1234), expected.small) << expected.language;
    EXPECT_EQ(Locale::FormatDecimal(2.5, 0, 1), expected.decimal) << expected.language;
  }
}

TEST_F(LocaleTest, HalvesAreRoundedAwayFromZero) {
  const struct {
    double number;
    int least, most;
    const char* text;
  } CASES[] = {{2.5, 0, 0, "3"},          {-2.5, 0, 0, "-3"}, {0.125, 0, 2, "0.13"}, {-0.04, 0, 1, "0"},
               {1234.5, 2, 2, "1234.50"}, {12, 0, 2, "12"},   {0.5, 0, 0, "1"}};
  for (const auto& expected : CASES)
    EXPECT_EQ(Locale::FormatDecimal(expected.number, expected.least, expected.most), expected.text) << expected.number;
}

TEST_F(LocaleTest, ChangesCaseAndFoldsAccents) {
  EXPECT_EQ(Locale::Upper("é straße"), "É STRASSE");
  EXPECT_EQ(Locale::FoldAccents("Élan Đường ñ ô 夜"), "Elan Duong n o 夜");
  Locale::Set("tr_TR");
  EXPECT_EQ(Locale::Upper("pier"), "PIER") << "English rules apply in every language";
}

TEST_F(LocaleTest, Utf16PrefixNeverSplitsACharacter) {
  const std::string text = "aé夜🦦b";
  EXPECT_EQ(Locale::Utf16Length(text), 6);
  EXPECT_EQ(Locale::Utf16Prefix(text, 3), "aé夜");
  EXPECT_EQ(Locale::Utf16Prefix(text, 4), "aé夜") << "the otter needs two units";
  EXPECT_EQ(Locale::Utf16Prefix(text, 5), "aé夜🦦");
  EXPECT_EQ(Locale::Utf16Prefix(text, 99), text);
}

}  // namespace
