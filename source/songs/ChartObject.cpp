#include "songs/ChartObject.h"

#include <string>

namespace {

struct Name {
  std::string_view full, brief;
};
constexpr Name BRIEF_NAMES[] = {{"singer", "a1"},     {"start_time", "b1"}, {"min_length", "c1"},     {"max_length", "d1"},
                                {"num_note", "e1"},   {"track_1", "g1"},    {"mustHitSection", "f1"}, {"note_id", "h1"},
                                {"sub_size_y", "i1"}, {"size_y", "k1"},     {"extra_notes", "l1"},    {"length", "n1"},
                                {"notes", "o1"},      {"num", "p1"},        {"note_tag", "q1"}};

std::string_view BriefName(std::string_view full) {
  for (const Name& name : BRIEF_NAMES)
    if (name.full == full) return name.brief;
  return full;
}

}  // namespace

ChartObject::ChartObject(const Json& json) : members(json.All()) {
  if (!json.IsObject()) throw ChartError("expected an object, found " + std::string(json.Kind()));
}

// If the file contains a member twice, for example under its long and its short name, the last one counts.
const Json& ChartObject::operator[](std::string_view name) const {
  static const Json MISSING;
  const std::string_view brief = BriefName(name);
  for (auto member = members.rbegin(); member != members.rend(); ++member)
    if (member->first == name || member->first == brief) return member->second;
  return MISSING;
}

bool ChartObject::ReadFlag(const Json& json) { return json.IsNumber() || json.AsBool(); }

const Json::List& ChartObject::ReadList(const Json& json) {
  if (!json.IsList() && !json.IsNull()) throw ChartError("expected a list, found " + std::string(json.Kind()));
  return json.Items();
}
