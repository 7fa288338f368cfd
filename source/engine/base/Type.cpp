#include "engine/base/Type.h"

#include <map>

namespace {

using TypeGetter = const TypeInfo& (*)();

std::map<std::string, TypeGetter, std::less<>>& Registered() {
  static std::map<std::string, TypeGetter, std::less<>> types;
  return types;
}

}  // namespace

template const ValueOperations& ValueOperations::Of<bool>();
template const ValueOperations& ValueOperations::Of<int>();
template const ValueOperations& ValueOperations::Of<float>();
template const ValueOperations& ValueOperations::Of<std::string>();
template const ValueOperations& ValueOperations::Of<Color>();
template const ValueOperations& ValueOperations::Of<glm::vec2>();
template const ValueOperations& ValueOperations::Of<glm::vec3>();
template const ValueOperations& ValueOperations::Of<std::vector<std::string>>();
template struct PlainAction<void>;
template struct ActionWithArgument<void, bool>;
template struct ActionWithArgument<void, int>;
template struct ActionWithArgument<void, float>;
template struct ActionWithArgument<void, const std::string&>;

TypeRegistration::TypeRegistration(std::string_view name, TypeGetter type) {
  if (!Registered().emplace(name, type).second) throw std::logic_error("two types are named " + std::string(name));
}

Argument::~Argument() = default;
ActionInfo::~ActionInfo() = default;

TypeInfo::TypeInfo(std::string_view name, void (*describe)(TypeInfo& type)) : name(name) { describe(*this); }
TypeInfo::~TypeInfo() = default;

const TypeInfo* TypeInfo::Find(std::string_view name) {
  const auto found = Registered().find(name);
  return found == Registered().end() ? nullptr : &found->second();
}

std::vector<const TypeInfo*> TypeInfo::All() {
  std::vector<const TypeInfo*> all;
  for (const auto& [name, type] : Registered()) all.push_back(&type());
  return all;
}

bool TypeInfo::Is(std::string_view wanted) const { return name == wanted || (base && base->Is(wanted)); }

std::vector<const ActionInfo*> TypeInfo::FindActions(std::string_view action) const {
  std::vector<const ActionInfo*> found;
  for (const TypeInfo* type = this; type; type = type->base)
    for (const auto& candidate : type->actions)
      if (candidate->name == action) found.push_back(candidate.get());
  return found;
}

void TypeInfo::Read(void* object, const Json& json, Reader& reader) const {
  if (!json.IsObject()) return reader.ReportExpected("an object with fields", json);
  for (const auto& [member, value] : json.All()) {
    if (reader.allowsUnknown && value.IsNull()) continue;  // keeps the default: many servers send null for unknown values
    const Reader::FieldScope inside(reader, member);
    if (!ReadField(object, member, value, reader) && !reader.allowsUnknown) reader.ReportError(name + " has no such field");
  }
}

void TypeInfo::AddField(std::string_view field, ptrdiff_t offset, const ValueOperations& operations) {
  fields.push_back({std::string(field), offset, operations});
}

void TypeInfo::AddAction(std::unique_ptr<ActionInfo> action) { actions.push_back(std::move(action)); }

bool TypeInfo::ReadField(void* object, std::string_view field, const Json& json, Reader& reader) const {
  for (const FieldInfo& candidate : fields) {
    if (candidate.name != field) continue;
    candidate.operations.read(candidate.In(object), json, reader);
    return true;
  }
  return base && base->ReadField(toBase(object), field, json, reader);
}

void* TypeInfo::FindField(void* object, std::string_view field, const std::type_info& type) const {
  for (const FieldInfo& candidate : fields)
    if (candidate.name == field) return candidate.operations.type == type ? candidate.In(object) : nullptr;
  return base ? base->FindField(toBase(object), field, type) : nullptr;
}

Json TypeInfo::Write(const void* object) const {
  Json json = base ? base->Write(toBase(const_cast<void*>(object))) : Json(Json::Members());
  for (const FieldInfo& field : fields) json.Set(field.name, field.operations.write(field.In(object)));
  return json;
}

void TypeInfo::Copy(const void* from, void* to, const Copies& copies) const {
  if (base) base->Copy(toBase(const_cast<void*>(from)), toBase(to), copies);
  for (const FieldInfo& field : fields) field.operations.copy(field.In(from), field.In(to), copies);
}
