#include "core/StringUtils.h"

#include <gmock/gmock.h>

#include "core/GameUtils.h"

using namespace StringUtils;

namespace {

TEST(StringUtilsTest, FoldsVietnameseLettersAndLeavesOthers) {
  const std::pair<const char*, const char*> CASES[] = {
      {"Tiếng Việt", "Tieng Viet"}, {"ĐẶNG", "DANG"}, {"Crème Brûlée", "Creme Brûlee"}, {"façade", "façade"},
      {"e\u0301", "e\u0301"},       {"", ""},         {"\xff\xe1", "\xff\xe1"},         {"ý Ỹ ư ợ", "y Y u o"}};
  for (const auto& [text, folded] : CASES) EXPECT_EQ(ConvertStringToUnUnicode(text), folded);
  EXPECT_EQ(convertToUnSign3("Crème Brûlée, Đà Nẵng, ñ ø ß й"), "Creme Brulee, Da Nang, n ø ß и");
}

TEST(StringUtilsTest, EmailValidateAcceptsOnlyAddresses) {
  for (const char* address : {"a@b.c", "Otter.II+x@Pier-7.EXAMPLE", "{o}@1.2", "a@b.c\n"})
    EXPECT_TRUE(EmailValidate(address));
  for (const char* other : {"", "@", "a@b", "a@.b", "a@b.", ".a@b.c", "a.@b.c", "a..b@c.d", "a@-b.c", "a@b-.c", "a b@c.d",
                            "a@b.c\n\n", "a@b.c\r", "é@b.c", "a@b@c.d", "\"a\"@b.c", "a@[1.2]"})
    EXPECT_FALSE(EmailValidate(other)) << other;
}

TEST(StringUtilsTest, GroupsDigitsAndRoundsHalvesAwayFromZero) {
  const std::pair<double, const char*> CASES[] = {{0, "0"},          {999, "999"}, {1000, "1,000"}, {1234567, "1,234,567"},
                                                  {-1234, "-1,234"}, {2.5, "3"},   {-2.5, "-3"},    {1234.4, "1,234"}};
  for (const auto& [number, text] : CASES) EXPECT_EQ(getNumberDot(number), text);
}

TEST(GameUtilsTest, FormatsDurationsAndClockTimes) {
  const struct {
    int seconds;
    const char *duration, *clock;
  } CASES[] = {{0, "0sec", "00"},
               {25, "25sec", "25"},
               {60, "1m 0sec", "01:00"},
               {205, "3m 25sec", "03:25"},
               {3599, "59m 59sec", "59:59"},
               {3605, "1h 5sec", "1:00:05"},
               {3725, "1h 2m 5sec", "1:02:05"},
               {86400, "1d 0sec", "1:00:00:00"},
               {90061, "1d 1h 1m 1sec", "1:01:01:01"}};
  for (const auto& [seconds, duration, clock] : CASES) {
    EXPECT_EQ(GameUtils::FormatDuration(seconds), duration);
    EXPECT_EQ(GameUtils::FormatClock(seconds), clock);
  }
  EXPECT_EQ(GameUtils::FormatClock(-3), "00");
}

TEST(GameUtilsTest, ContainsIgnoreCaseComparesWholeTexts) {
  EXPECT_TRUE(GameUtils::ContainsIgnoreCase({"low-tide", "IDA Élan"}, "ida éLAN"));
  EXPECT_FALSE(GameUtils::ContainsIgnoreCase({"low-tide"}, "low"));
}

}  // namespace
