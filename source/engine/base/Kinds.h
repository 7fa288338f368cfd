#pragma once

#include <memory>
#include <string>

#include "engine/base/Type.h"

// Fields of the type std::shared_ptr<V> hold a record of any kind that derives from V. Data writes it as assets are written,
// { "MissFilter": { "totalMiss": 4 } }. Lists of such records may mix the kinds. Copies of the field share the record.

// A kind that has a say once it has been read.
class Checked {
 public:
  virtual ~Checked() = default;
  virtual bool Check(const Reader& reader) = 0;  // false, after a line in the log: as if it had not been written
};

// Nothing, after a line in the log, when no such kind can be made.
std::unique_ptr<Referable> ReadKind(const Json& json, Reader& reader);
std::string PlaceOfKind(const Json& json);  // its name for log lines, with its id if it has one

template <class V>
  requires std::is_base_of_v<Referable, V>
struct Value<std::shared_ptr<V>> : PlainValue {
  static bool Accepts(const Json& json) { return json.IsObject(); }
  static void Read(const Json& json, std::shared_ptr<V>& value, Reader& reader) {
    const std::string place = PlaceOfKind(json);
    const Reader::Inside inside(reader, place);
    const std::shared_ptr<Referable> record = ReadKind(json, reader);
    value = std::dynamic_pointer_cast<V>(record);
    if (record && !value) reader.Wrong("this is no " + std::string(TypeName<V>()));
  }
  static Json Write(const std::shared_ptr<V>&) { return nullptr; }  // authors write these, the game never does
};
