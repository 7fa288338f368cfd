#include "engine/base/Json.h"

#include <gmock/gmock.h>

// Whoever edits a file and cannot program reads what to do, and in which line.
TEST(JsonTest, AForgottenSignIsNamedWithItsLine) {
  const struct {
    const char *text, *message;
  } CASES[] = {{"{ \"a\": 1,\n}", "line 2: a comma too many before }"},
               {"[1,\n 2, ]", "line 2: a comma too many before ]"},
               {"{ \"a\": {}\n \"b\": 2 }", "line 2: a comma is missing before \"b\""},
               {"[{}\n {}]", "line 2: a comma is missing before {"},
               {"{ \"a\" 1 }", "line 1: a colon is missing before 1"},
               {"{ \"a\": \"x,\n \"b\": 2 }", "line 2: a text has no \" at its end"},
               {"{ \"a\": yes }", "line 1: neither a number nor true or false, and a text has a \" at both ends"},
               {"{ \"a\": 1,5 }", "line 1: a number has a point and no comma: 5"},
               {"{ \"a\": [1 }", "line 1: a ] is missing before }"},
               {"{ \"a\": [1]\n", "line 2: the file ends, and a } or ] is missing somewhere before"},
               {"{}\n}", "line 2: something follows the last } or ]: }"}};
  for (const auto& [text, message] : CASES) {
    try {
      Json::Parse(text);
      ADD_FAILURE() << text;
    } catch (const JsonError& error) {
      EXPECT_STREQ(error.what(), message);
    }
  }
}
