#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

// A JSON value. Members keep the order of the file; a later member of the same name replaces an earlier one.
//
// The As... functions accept sloppy files, because charts and saved records come from many sources: a number may be in
// quotes, a value that can't be converted reads as 0, "" or false, and a missing member reads as null.
class Json {
 public:
  using List = std::vector<Json>;
  using Members = std::vector<std::pair<std::string, Json>>;

  Json();
  Json(std::nullptr_t) : Json() {}
  Json(bool value);
  Json(int value) : Json(static_cast<double>(value)) {}
  Json(int64_t value) : Json(static_cast<double>(value)) {}
  Json(float value);  // 0.1f is written as 0.1, not as 0.10000000149
  Json(double value);
  Json(const char* value) : Json(std::string(value)) {}
  Json(std::string_view value) : Json(std::string(value)) {}
  Json(std::string value);
  Json(List value);
  Json(Members value);
  Json(const Json&);
  Json(Json&&) noexcept;
  Json& operator=(const Json&);
  Json& operator=(Json&&) noexcept;
  ~Json();

  // Throws JsonError with the line of the mistake. Comments (// and /* */) are allowed.
  static Json Parse(std::string_view text);
  std::string Write() const;        // compact, in one line
  std::string WritePretty() const;  // indented by two spaces a level

  bool IsNull() const { return std::holds_alternative<std::monostate>(value); }
  bool IsBool() const { return std::holds_alternative<bool>(value); }
  bool IsNumber() const { return std::holds_alternative<double>(value); }
  bool IsText() const { return std::holds_alternative<std::string>(value); }
  bool IsList() const { return std::holds_alternative<List>(value); }
  bool IsObject() const { return std::holds_alternative<Members>(value); }
  const char* Kind() const;  // the type in words, such as "a number", for messages

  int AsInt() const;  // rounded towards zero and clamped to the range of an int
  double AsDouble() const;
  float AsFloat() const { return static_cast<float>(AsDouble()); }
  bool AsBool() const;  // a text is true, except "" and "false" (upper or lower case)
  std::string AsText() const;

  // For lists. On an object, Size and [] work with the list of its values.
  size_t Size() const;
  const Json& operator[](size_t index) const;  // null beyond the end
  const List& Items() const;                   // empty for anything but a list
  void Add(Json item);                         // turns this into a list if it is null

  // Objects
  const Members& All() const;  // empty for anything but an object
  const Json* Find(std::string_view name) const;
  bool Has(std::string_view name) const { return Find(name) != nullptr; }
  const Json& operator[](std::string_view name) const;  // null when absent
  const Json& operator[](const char* name) const { return (*this)[std::string_view(name)]; }
  void Set(std::string_view name, Json value);  // turns this into an object if it is null
  void Remove(std::string_view name);

  bool operator==(const Json&) const;

 private:
  std::variant<std::monostate, bool, double, std::string, List, Members> value;
};

class JsonError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};
