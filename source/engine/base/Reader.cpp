#include "engine/base/Reader.h"

#include "engine/base/Log.h"

void Reader::ReportExpected(std::string_view what, const Json& found) const {
  const std::string text = found.IsList() || found.IsObject() ? found.Kind() : found.Write();
  ReportError(fmt::format("expected {}, found {}", what, text.size() > 60 ? text.substr(0, 60) + "..." : text));
}

void Reader::ReportError(std::string_view message) const {
  std::string field;
  for (std::string_view name : place) field += (field.empty() ? "" : ".") + std::string(name);
  Log::Error("{}: {}{}{}", Where(), field, field.empty() ? "" : ": ", message);
}

bool Reader::IsReference(const Json& json) const {
  if (json.IsNull() || json.IsText()) return true;
  ReportExpected("a path or a name", json);
  return false;
}

Referable* Reader::ResolveAny(const Json& reference, std::string_view family, Accepts accepts, std::string_view wanted) {
  return reference.IsNull() ? nullptr : FindAny(reference.AsText(), family, accepts, wanted);
}

Referable* Reader::FindAny(const std::string& reference, std::string_view, Accepts, std::string_view wanted) {
  ReportError(fmt::format("this file can't refer to objects, so there is no {} \"{}\"", wanted, reference));
  return nullptr;
}

void Copies::Add(const Referable& original, Referable& copy) {
  if (copies.size() <= original.Slot()) copies.resize(original.Slot() + 1);
  copies[original.Slot()] = &copy;
  used.push_back(original.Slot());
}

void Copies::Clear() {
  for (const uint32_t slot : used) copies[slot] = nullptr;
  used.clear();
}
