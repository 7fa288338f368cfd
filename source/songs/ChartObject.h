#pragma once

#include <stdexcept>
#include <string_view>

#include "engine/base/Json.h"

class ChartError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// An object in the JSON of a chart. To keep them small, charts may give many members a short name ("h1" for "note_id"); here
// both are found under the long one. Missing members and nonsense read as 0, false or an empty list, a wrong structure
// throws.
class ChartObject {
 public:
  explicit ChartObject(const Json& json);

  const Json& operator[](std::string_view name) const;
  int Int(std::string_view name) const { return (*this)[name].AsInt(); }
  float Float(std::string_view name) const { return (*this)[name].AsFloat(); }
  bool Flag(std::string_view name) const { return ReadFlag((*this)[name]); }
  const Json::List& List(std::string_view name) const { return ReadList((*this)[name]); }

  static bool ReadFlag(const Json& json);  // any number is true, 0 as well
  static const Json::List& ReadList(const Json& json);

 private:
  const Json::Members& members;
};
