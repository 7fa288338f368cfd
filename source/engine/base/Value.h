#pragma once

#include <algorithm>
#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Enum.h"
#include "engine/base/Reader.h"

// Reads a field of the type V from JSON and writes it back. When a tree of objects is copied, RemapReferences makes the
// field's references point to the copies. Each type of field has its own specialisation; those for types without references
// inherit PlainValue.
template <class V>
struct Value;

struct PlainValue {
  static constexpr bool HAS_REFERENCES = false;
  template <class V>
  static void RemapReferences(V&, const Copies&) {}
};

template <>
struct Value<bool> : PlainValue {
  static bool Accepts(const Json& json) { return json.IsBool(); }
  static void Read(const Json& json, bool& value, Reader& reader);
  static Json Write(bool value) { return value; }
};

template <class V>
  requires std::is_arithmetic_v<V>
struct Value<V> : PlainValue {
  static bool Accepts(const Json& json) {
    return json.IsNumber() && (std::is_floating_point_v<V> || json.AsDouble() == json.AsInt());
  }
  static void Read(const Json& json, V& value, Reader& reader) {
    if (!json.IsNumber()) return reader.ReportExpected("a number", json);
    if constexpr (std::is_floating_point_v<V>)
      value = static_cast<V>(json.AsDouble());
    else if (sizeof(V) == 8)
      value = static_cast<V>(json.AsDouble());
    else
      value = static_cast<V>(json.AsInt());
  }
  static Json Write(V value) {
    if constexpr (std::is_floating_point_v<V>)
      return value;
    else
      return static_cast<int64_t>(value);
  }
};

template <>
struct Value<std::string> : PlainValue {
  static bool Accepts(const Json& json) { return json.IsText(); }
  static void Read(const Json& json, std::string& value, Reader& reader);
  static Json Write(const std::string& value) { return value; }
};

// Raw JSON, for fields that code parses later.
template <>
struct Value<Json> : PlainValue {
  static bool Accepts(const Json&) { return true; }
  static void Read(const Json& json, Json& value, Reader&) { value = json; }
  static Json Write(const Json& value) { return value; }
};

template <>
struct Value<Color> : PlainValue {
  static bool Accepts(const Json& json) { return json.IsText() && Color::FromHex(json.AsText()); }
  static void Read(const Json& json, Color& value, Reader& reader);
  static Json Write(const Color& value) { return value.ToHex(); }
};

// Vectors: [x, y], [x, y, z] or [x, y, z, w]. A single number sets all parts; missing parts keep their default.
void ReadVector(const Json& json, float* parts, int count, Reader& reader);
Json WriteVector(const float* parts, int count);

template <int N>
struct Value<glm::vec<N, float>> : PlainValue {
  static bool Accepts(const Json& json) { return json.IsList(); }
  static void Read(const Json& json, glm::vec<N, float>& value, Reader& reader) { ReadVector(json, &value[0], N, reader); }
  static Json Write(const glm::vec<N, float>& value) { return WriteVector(&value[0], N); }
};

template <class V>
  requires std::is_enum_v<V>
struct Value<V> : PlainValue {
  static bool Accepts(const Json& json) { return json.IsText() && EnumFromName<V>(json.AsText()); }
  static void Read(const Json& json, V& value, Reader& reader) {
    if (Accepts(json)) {
      value = *EnumFromName<V>(json.AsText());
      return;
    }
    std::string names;
    for (const auto& entry : ENUM_NAMES<V>) names += (names.empty() ? "" : ", ") + std::string(entry.name);
    reader.ReportExpected("one of " + names, json);
  }
  static Json Write(V value) { return EnumToName(value); }
};

template <class T>
struct Value<Ref<T>> {
  static constexpr bool HAS_REFERENCES = true;
  static bool Accepts(const Json& json) { return json.IsText() || json.IsNull(); }
  static void Read(const Json& json, Ref<T>& value, Reader& reader) {
    if (reader.IsReference(json)) value = reader.Resolve<T>(json);
  }
  static Json Write(const Ref<T>&) { return nullptr; }  // null: a reference to an object can't be saved
  static void RemapReferences(Ref<T>& value, const Copies& copies) {
    const T* target = value.get();
    if (!target) return;
    if constexpr (std::is_base_of_v<Referable, T>) {
      if (Referable* copy = copies.Find(*target)) value = static_cast<T*>(copy);
    } else {
      if (Referable* copy = copies.Find(dynamic_cast<const Referable&>(*target))) value = dynamic_cast<T*>(copy);
    }
  }
};

template <class V>
struct Value<std::vector<V>> {
  static constexpr bool HAS_REFERENCES = Value<V>::HAS_REFERENCES;
  static bool Accepts(const Json& json) { return json.IsList() && std::ranges::all_of(json.Items(), Value<V>::Accepts); }
  static void Read(const Json& json, std::vector<V>& value, Reader& reader) {
    if (!json.IsList()) return reader.ReportExpected("a list", json);
    value.clear();
    for (const Json& item : json.Items()) {
      V element{};
      Value<V>::Read(item, element, reader);
      value.push_back(std::move(element));
    }
  }
  static Json Write(const std::vector<V>& value) {
    Json list = Json::List();
    for (const auto& element : value) list.Add(Value<V>::Write(element));
    return list;
  }
  static void RemapReferences(std::vector<V>& value, const Copies& copies) {
    if constexpr (HAS_REFERENCES)
      for (V& element : value) Value<V>::RemapReferences(element, copies);
  }
};

template <class V, size_t N>
struct Value<std::array<V, N>> {
  static constexpr bool HAS_REFERENCES = Value<V>::HAS_REFERENCES;
  static bool Accepts(const Json& json) { return json.IsList(); }
  static void Read(const Json& json, std::array<V, N>& value, Reader& reader) {
    if (!json.IsList() || json.Size() > N) return reader.ReportExpected("a list of " + std::to_string(N), json);
    for (size_t i = 0; i < json.Size(); ++i) Value<V>::Read(json[i], value[i], reader);
  }
  static Json Write(const std::array<V, N>& value) {
    Json list = Json::List();
    for (const V& element : value) list.Add(Value<V>::Write(element));
    return list;
  }
  static void RemapReferences(std::array<V, N>& value, const Copies& copies) {
    for (V& element : value) Value<V>::RemapReferences(element, copies);
  }
};

template <class V>
struct Value<std::map<std::string, V>> {
  static constexpr bool HAS_REFERENCES = Value<V>::HAS_REFERENCES;
  static bool Accepts(const Json& json) { return json.IsObject(); }
  static void Read(const Json& json, std::map<std::string, V>& value, Reader& reader) {
    if (!json.IsObject()) return reader.ReportExpected("an object", json);
    for (const auto& [name, item] : json.All()) Value<V>::Read(item, value[name], reader);
  }
  static Json Write(const std::map<std::string, V>& value) {
    Json::Members members;
    for (const auto& [name, element] : value) members.emplace_back(name, Value<V>::Write(element));
    return members;
  }
  static void RemapReferences(std::map<std::string, V>& value, const Copies& copies) {
    for (auto& [name, element] : value) Value<V>::RemapReferences(element, copies);
  }
};

template <class V>
struct Value<std::optional<V>> {
  static constexpr bool HAS_REFERENCES = Value<V>::HAS_REFERENCES;
  static bool Accepts(const Json& json) { return json.IsNull() || Value<V>::Accepts(json); }
  static void Read(const Json& json, std::optional<V>& value, Reader& reader) {
    value.reset();
    if (!json.IsNull()) Value<V>::Read(json, value.emplace(), reader);
  }
  static Json Write(const std::optional<V>& value) { return value ? Value<V>::Write(*value) : Json(); }
  static void RemapReferences(std::optional<V>& value, const Copies& copies) {
    if (value) Value<V>::RemapReferences(*value, copies);
  }
};

// Lets a field be a std::shared_ptr<V>, so that code can keep one value in several lists. When an object is copied, its
// value is copied as well, not shared.
template <class V>
struct Value<std::shared_ptr<V>> {
  static constexpr bool HAS_REFERENCES = true;
  static bool Accepts(const Json& json) { return Value<V>::Accepts(json); }
  static void Read(const Json& json, std::shared_ptr<V>& value, Reader& reader) {
    value = std::make_shared<V>();
    Value<V>::Read(json, *value, reader);
  }
  static Json Write(const std::shared_ptr<V>& value) { return value ? Value<V>::Write(*value) : Json(); }
  static void RemapReferences(std::shared_ptr<V>& value, const Copies& copies) {
    if (!value) return;
    value = std::make_shared<V>(*value);
    Value<V>::RemapReferences(*value, copies);
  }
};
