#include "engine/base/TypedObject.h"

#include <fmt/format.h>

static bool NamesKind(const Json& json) { return json.IsObject() && json.All().size() == 1; }

std::unique_ptr<Referable> ReadTypedObject(const Json& json, Reader& reader) {
  if (!NamesKind(json)) {
    reader.ReportExpected("{ \"Kind\": { fields } }", json);
    return nullptr;
  }
  const auto& [name, fields] = json.All().front();
  const TypeInfo* type = TypeInfo::Find(name);
  if (!type || !type->make || type->isComponent) {
    reader.ReportError(fmt::format("there is no kind \"{}\"", name));
    return nullptr;
  }
  std::unique_ptr<Referable> made = type->make();
  type->Read(dynamic_cast<void*>(made.get()), fields, reader);
  auto* checked = dynamic_cast<Validated*>(made.get());
  return checked && !checked->Validate(reader) ? nullptr : std::move(made);
}

std::string TypedObjectLabel(const Json& json) {
  if (!NamesKind(json)) return "?";
  const auto& [name, fields] = json.All().front();
  return fields["id"].IsText() ? name + " " + fields["id"].AsText() : name;
}
