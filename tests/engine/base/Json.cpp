#include "engine/base/Json.h"

#include <gtest/gtest.h>

// The error messages are also for people who don't program. They must say what to correct, and in which line.
TEST(JsonTest, ErrorsNameTheMistakeAndItsLine) {
  const struct {
    const char *text, *message;
  } CASES[] = {{"{ \"a\": 1,\n}", "line 2: a comma too many before }"},
               {"[1,\n 2, ]", "line 2: a comma too many before ]"},
               {"{ \"a\": {}\n \"b\": 2 }", "line 2: a comma is missing before \"b\""},
               {"[{}\n {}]", "line 2: a comma is missing before {"},
               {"[1 2]", "line 1: a comma is missing before 2"},
               {"{ \"a\": [1 }", "line 1: a ] is missing before }"},
               {"[{ \"a\": 1 ]", "line 1: a } is missing before ]"},
               {"[{ \"a\": 1,\n { \"a\": 2 }]", "line 2: a } or ] is missing before {"},
               {"{ \"a\": [1]\n", "line 2: a } or ] is missing somewhere before the end"},
               {"{ \"a\": \"x,\n \"b\": 2 }", "line 1: a text has no \" at its end"},
               {"[\"x\ty\"]", "line 1: a text has a tab within"},
               {"[x\"]", "line 1: neither a number nor a text between two \""}};
  for (const auto& [text, message] : CASES) {
    try {
      Json::Parse(text);
      ADD_FAILURE() << text;
    } catch (const JsonError& error) {
      EXPECT_STREQ(error.what(), message);
    }
  }
}
