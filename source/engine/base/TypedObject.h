#pragma once

#include <memory>
#include <string>

#include "engine/base/Type.h"

// An interface for types whose fields have to be checked after they have been read from JSON.
class Validated {
 public:
  virtual ~Validated() = default;
  virtual bool Validate(const Reader& reader) = 0;  // returns false to reject the object; must log the reason itself
};

// Creates the object that `json` describes. If that fails, the reason is logged, and the result is null.
std::unique_ptr<Referable> ReadTypedObject(const Json& json, Reader& reader);
std::string TypedObjectLabel(const Json& json);  // the object's type, and its id if it has one, for log lines

// Lets a field of the type std::shared_ptr<V> hold an object of any class that derives from V. V itself has to derive from
// Referable. The JSON names the class: { "MissFilter": { "totalMiss": 4 } }. A copy of the field points to the same object.
template <class V>
  requires std::is_base_of_v<Referable, V>
struct Value<std::shared_ptr<V>> : PlainValue {
  static bool Accepts(const Json& json) { return json.IsObject(); }
  static void Read(const Json& json, std::shared_ptr<V>& value, Reader& reader) {
    const std::string place = TypedObjectLabel(json);
    const Reader::FieldScope inside(reader, place);
    const std::shared_ptr<Referable> record = ReadTypedObject(json, reader);
    value = std::dynamic_pointer_cast<V>(record);
    if (record && !value) reader.ReportError("this is no " + std::string(TypeName<V>()));
  }
  static Json Write(const std::shared_ptr<V>&) { return nullptr; }  // not needed: such fields are never saved
};
