#pragma once

#include <stdexcept>
#include <string_view>

#include "engine/base/Json.h"

class ChartError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// An object in the JSON of a chart. To stay small, charts may use short names for many members, such as "h1" for "note_id";
// operator[] takes the long name, and finds the member under either name. Missing members and invalid numbers read as 0,
// false or an empty list. Throws ChartError if the chart has another value, such as a text, where it should have an object
// or a list.
class ChartObject {
 public:
  explicit ChartObject(const Json& json);

  const Json& operator[](std::string_view name) const;
  int Int(std::string_view name) const { return (*this)[name].AsInt(); }
  float Float(std::string_view name) const { return (*this)[name].AsFloat(); }
  bool Flag(std::string_view name) const { return ReadFlag((*this)[name]); }
  const Json::List& List(std::string_view name) const { return ReadList((*this)[name]); }

  static bool ReadFlag(const Json& json);  // any number is true, even 0
  static const Json::List& ReadList(const Json& json);

 private:
  const Json::Members& members;
};
