#include "engine/base/Value.h"

void Value<bool>::Read(const Json& json, bool& value, Reader& reader) {
  if (!json.IsBool()) return reader.ReportExpected("true or false", json);
  value = json.AsBool();
}

void Value<std::string>::Read(const Json& json, std::string& value, Reader& reader) {
  if (!json.IsText()) return reader.ReportExpected("a text", json);
  value = json.AsText();
}

void Value<Color>::Read(const Json& json, Color& value, Reader& reader) {
  if (!Accepts(json)) return reader.ReportExpected("a colour like \"#ffd166\"", json);
  value = *Color::FromHex(json.AsText());
}

void ReadVector(const Json& json, float* parts, int count, Reader& reader) {
  if (json.IsNumber()) {
    std::fill(parts, parts + count, json.AsFloat());
    return;
  }
  if (!json.IsList() || json.Size() > static_cast<size_t>(count)) {
    return reader.ReportExpected("a list of " + std::to_string(count) + " numbers", json);
  }
  for (size_t i = 0; i < json.Size(); ++i) {
    if (!json[i].IsNumber()) return reader.ReportExpected("a number", json[i]);
    parts[i] = json[i].AsFloat();
  }
}

Json WriteVector(const float* parts, int count) { return Json::List(parts, parts + count); }
