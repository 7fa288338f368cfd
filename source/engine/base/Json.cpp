#include "engine/base/Json.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>
#include <unordered_map>

#include "engine/base/Numbers.h"

namespace {

const Json NOTHING;

// Turns the parser's message about a common mistake into plain words, and returns any other message unchanged. `found` is
// the text that the parser read last; it ends with the unexpected token.
std::string Explain(const std::string& message, std::string found) {
  static constexpr std::pair<const char*, const char*> LIKELY[] = {
      {"unexpected end of input", "a }} or ] is missing somewhere before the end"},
      {"object - unexpected string", "a comma is missing before {}"},
      {"object - unexpected ']'", "a }} is missing before {}"},
      {"array - unexpected '}'", "a ] is missing before {}"},
      {"array - unexpected", "a comma is missing before {}"},
      {"key - unexpected '}'", "a comma too many before {}"},
      {"key - unexpected '{'", "a }} or ] is missing before {}"},
      {"value - unexpected ']'", "a comma too many before {}"},
      {"(HT)", "a text has a tab within"},
      {"control character", "a text has no \" at its end"},
      {"invalid literal", "neither a number nor a text between two \""}};
  if (found.ends_with('{') || found.ends_with('}') || found.ends_with('[') || found.ends_with(']')) found = found.back();
  for (const auto& [part, sentence] : LIKELY)
    if (message.find(part) != message.npos) return fmt::format(fmt::runtime(sentence), found);
  return message;
}

// Builds a Json directly from the parser's events, so that the parser doesn't build a tree of its own first.
class Builder : public nlohmann::json_sax<nlohmann::json> {
 public:
  bool null() override { return Put({}); }
  bool boolean(bool value) override { return Put(value); }
  bool number_integer(number_integer_t value) override { return Put(static_cast<double>(value)); }
  bool number_unsigned(number_unsigned_t value) override { return Put(static_cast<double>(value)); }
  bool number_float(number_float_t value, const string_t&) override { return Put(value); }
  bool string(string_t& value) override { return Put(std::move(value)); }
  bool binary(binary_t&) override { return false; }
  bool start_object(std::size_t) override { return Open(false); }
  bool end_object() override { return Close(); }
  bool start_array(std::size_t) override { return Open(true); }
  bool end_array() override { return Close(); }
  bool key(string_t& value) override {
    open.back().key = std::move(value);
    return true;
  }
  bool parse_error(std::size_t position, const std::string& found, const nlohmann::detail::exception& error) override {
    errorAt = position;
    message = Explain(error.what(), found);
    return false;
  }

  Json root;
  size_t errorAt = 1;  // position in the text, counted from 1
  std::string message = "nested too deeply";

 private:
  static constexpr size_t MAX_DEPTH = 500;  // levels of nesting; far more than a file needs, and few enough for the stack

  struct Container {
    bool isList;
    Json::List items;
    Json::Members members;
    std::string key;                                 // name of the next member
    std::unordered_map<std::string, size_t> places;  // index of each member by name; stays empty below `MANY` members
  };
  static constexpr size_t MANY = 32;  // with fewer members, comparing all names one by one is faster

  bool Put(Json value) {
    if (open.empty())
      root = std::move(value);
    else if (open.back().isList)
      open.back().items.push_back(std::move(value));
    else
      PutMember(open.back(), std::move(value));
    return true;
  }

  static void PutMember(Container& object, Json value) {
    const size_t place = PlaceOf(object);
    if (place < object.members.size())
      object.members[place].second = std::move(value);
    else
      object.members.emplace_back(std::move(object.key), std::move(value));
  }

  static size_t PlaceOf(Container& object) {
    const Json::Members& members = object.members;
    if (members.size() < MANY)
      return static_cast<size_t>(std::ranges::find(members, object.key, &Json::Members::value_type::first) -
                                 members.begin());
    if (object.places.empty())
      for (size_t i = 0; i < members.size(); ++i) object.places[members[i].first] = i;
    return object.places.try_emplace(object.key, members.size()).first->second;
  }

  bool Open(bool isList) {
    open.push_back({.isList = isList});
    return open.size() < MAX_DEPTH;
  }

  bool Close() {
    Container done = std::move(open.back());
    open.pop_back();
    return Put(done.isList ? Json(std::move(done.items)) : Json(std::move(done.members)));
  }

  std::vector<Container> open;
};

void WriteText(std::string& out, const std::string& text) {
  out += nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

void WriteValue(std::string& out, const Json& json, int indent, int level);

template <class Items, class WriteItem>
void WriteAll(std::string& out, const Items& items, char open, char close, int indent, int level, WriteItem write) {
  out += open;
  for (const auto& item : items) {
    if (&item != &items.front()) out += ',';
    if (indent > 0) out += '\n' + std::string((level + 1) * indent, ' ');
    write(item);
  }
  if (indent > 0 && !items.empty()) out += '\n' + std::string(level * indent, ' ');
  out += close;
}

void WriteValue(std::string& out, const Json& json, int indent, int level) {
  if (json.IsNull() || (json.IsNumber() && !std::isfinite(json.AsDouble()))) {
    out += "null";
  } else if (json.IsText()) {
    WriteText(out, json.AsText());
  } else if (json.IsList()) {
    WriteAll(out, json.Items(), '[', ']', indent, level,
             [&](const Json& item) { WriteValue(out, item, indent, level + 1); });
  } else if (json.IsObject()) {
    WriteAll(out, json.All(), '{', '}', indent, level, [&](const auto& member) {
      WriteText(out, member.first);
      out += indent > 0 ? ": " : ":";
      WriteValue(out, member.second, indent, level + 1);
    });
  } else {
    out += json.AsText();
  }
}

}  // namespace

Json::Json() = default;
Json::Json(bool value) : value(value) {}
Json::Json(double value) : value(value) {}
Json::Json(std::string value) : value(std::move(value)) {}
Json::Json(List value) : value(std::move(value)) {}
Json::Json(Members value) : value(std::move(value)) {}
Json::Json(const Json&) = default;
Json::Json(Json&&) noexcept = default;
Json& Json::operator=(const Json&) = default;
Json& Json::operator=(Json&&) noexcept = default;
Json::~Json() = default;
bool Json::operator==(const Json&) const = default;

Json::Json(float value) : value(ParseNumber(NumberToText(value)).value_or(0)) {}

Json Json::Parse(std::string_view text) {
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  Builder builder;
  if (nlohmann::json::sax_parse(text.begin(), text.end(), &builder, nlohmann::json::input_format_t::json, true, true))
    return std::move(builder.root);
  const std::string_view before = text.substr(0, builder.errorAt - 1);
  throw JsonError(fmt::format("line {}: {}", 1 + std::ranges::count(before, '\n'), builder.message));
}

std::string Json::Write() const {
  std::string out;
  WriteValue(out, *this, 0, 0);
  return out;
}

std::string Json::WritePretty() const {
  std::string out;
  WriteValue(out, *this, 2, 0);
  return out;
}

const char* Json::Kind() const {
  static constexpr const char* NAMES[] = {"nothing", "true or false", "a number", "a text", "a list", "an object"};
  return NAMES[value.index()];
}

int Json::AsInt() const { return ClampToInt(AsDouble()); }

double Json::AsDouble() const {
  if (const double* number = std::get_if<double>(&value)) return *number;
  if (const bool* flag = std::get_if<bool>(&value)) return *flag ? 1 : 0;
  if (const std::string* text = std::get_if<std::string>(&value)) return ParseNumber(*text).value_or(0);
  return 0;
}

bool Json::AsBool() const {
  if (const bool* flag = std::get_if<bool>(&value)) return *flag;
  if (const std::string* text = std::get_if<std::string>(&value)) {
    static constexpr std::string_view FALSE = "false";
    return !text->empty() && !std::ranges::equal(*text, FALSE, {}, [](unsigned char c) { return std::tolower(c); });
  }
  return IsNumber() && AsDouble() != 0;
}

std::string Json::AsText() const {
  if (const std::string* text = std::get_if<std::string>(&value)) return *text;
  if (const double* number = std::get_if<double>(&value)) return NumberToText(*number);
  if (const bool* flag = std::get_if<bool>(&value)) return *flag ? "true" : "false";
  return IsNull() ? "" : Write();
}

size_t Json::Size() const { return IsObject() ? All().size() : Items().size(); }

const Json& Json::operator[](size_t index) const {
  if (index >= Size()) return NOTHING;
  return IsObject() ? All()[index].second : Items()[index];
}

const Json::List& Json::Items() const {
  static const List EMPTY;
  const List* list = std::get_if<List>(&value);
  return list ? *list : EMPTY;
}

void Json::Add(Json item) {
  if (IsNull()) value = List();
  std::get<List>(value).push_back(std::move(item));
}

const Json::Members& Json::All() const {
  static const Members EMPTY;
  const Members* members = std::get_if<Members>(&value);
  return members ? *members : EMPTY;
}

const Json* Json::Find(std::string_view name) const {
  for (const auto& [key, member] : All())
    if (key == name) return &member;
  return nullptr;
}

const Json& Json::operator[](std::string_view name) const {
  const Json* found = Find(name);
  return found ? *found : NOTHING;
}

void Json::Set(std::string_view name, Json member) {
  if (const Json* old = Find(name)) {
    const_cast<Json&>(*old) = std::move(member);
    return;
  }
  if (IsNull()) value = Members();
  std::get<Members>(value).emplace_back(name, std::move(member));
}

void Json::Remove(std::string_view name) {
  if (IsObject()) std::erase_if(std::get<Members>(value), [&](const auto& member) { return member.first == name; });
}
