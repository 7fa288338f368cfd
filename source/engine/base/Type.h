#pragma once

#include <bit>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/Value.h"

// A described type lists its fields and operations once, in one static function:
//
//   void RevivePanel::Describe(Type<RevivePanel>& type) {
//     type.Field("label", &RevivePanel::label)
//         .Field("seconds", &RevivePanel::seconds)
//         .Action("Accept", &RevivePanel::Accept);
//   }
//   REGISTER_TYPE(RevivePanel);   // only for types that data names: components and data assets
//
// Scene files, data assets, saved records, copies of templates and callbacks in data all come from this one list.
// What is not listed starts with its default in every copy.
template <class T>
class Type;

class TypeInfo;

// What can be done with the values of one type, whoever holds them.
struct ValueKind {
  template <class V>
  static const ValueKind& Of();

  const std::type_info& type;
  void (*read)(void* value, const Json& json, Reader& reader);
  Json (*write)(const void* value);
  void (*copy)(const void* from, void* to, const Copies& copies);
};

// One described field of a type.
struct FieldInfo {
  void* In(void* object) const { return static_cast<char*>(object) + offset; }
  const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }

  std::string name;
  ptrdiff_t offset;  // from the start of an object of exactly that type
  const ValueKind& kind;
};

// The argument that data gives to an operation, read once and kept.
struct Argument {
  virtual ~Argument();
  virtual std::unique_ptr<Argument> Copy(const Copies& copies) const = 0;
};

template <class V>
struct ArgumentOf : Argument {
  explicit ArgumentOf(V value = {}) : value(std::move(value)) {}
  std::unique_ptr<Argument> Copy(const Copies& copies) const override {
    auto copy = std::make_unique<ArgumentOf>(value);
    Value<V>::Redirect(copy->value, copies);
    return copy;
  }
  V value;
};

// One described operation. It takes nothing or one argument; several may share a name and differ in the argument's kind.
class ActionInfo {
 public:
  explicit ActionInfo(std::string_view name) : name(name) {}
  virtual ~ActionInfo();
  virtual bool TakesArgument() const = 0;
  virtual bool Accepts(const Json& argument) const = 0;
  virtual std::unique_ptr<Argument> ReadArgument(const Json& json, Reader& reader) const = 0;
  // An argument of another kind than the operation's own is left out; then the operation gets its type's default.
  virtual void Call(Referable& object, const Argument* argument) const = 0;

  const std::string name;
};

// These two know an operation as one of any object: whoever calls it has looked at the object's type.
template <class Result>
struct PlainAction : ActionInfo {
  PlainAction(std::string_view name, Result (Referable::*operation)()) : ActionInfo(name), operation(operation) {}
  bool TakesArgument() const override { return false; }
  bool Accepts(const Json& argument) const override { return argument.IsNull(); }
  std::unique_ptr<Argument> ReadArgument(const Json&, Reader&) const override { return nullptr; }
  void Call(Referable& object, const Argument*) const override { (object.*operation)(); }

  Result (Referable::* const operation)();
};

template <class Result, class V>
struct ActionWith : ActionInfo {
  using Plain = std::remove_cvref_t<V>;

  ActionWith(std::string_view name, Result (Referable::*operation)(V)) : ActionInfo(name), operation(operation) {}
  bool TakesArgument() const override { return true; }
  bool Accepts(const Json& argument) const override { return Value<Plain>::Accepts(argument); }
  std::unique_ptr<Argument> ReadArgument(const Json& json, Reader& reader) const override {
    auto argument = std::make_unique<ArgumentOf<Plain>>();
    if (!json.IsNull()) Value<Plain>::Read(json, argument->value, reader);
    return argument;
  }
  void Call(Referable& object, const Argument* argument) const override {
    const auto* given = dynamic_cast<const ArgumentOf<Plain>*>(argument);
    (object.*operation)(given ? given->value : Plain());
  }

  Result (Referable::* const operation)(V);
};

class TypeInfo {
 public:
  TypeInfo(std::string_view name, void (*describe)(TypeInfo& type));
  ~TypeInfo();

  template <class T>
  static const TypeInfo& Of();
  static const TypeInfo* Find(std::string_view name);  // among the registered ones
  static std::vector<const TypeInfo*> All();

  bool Is(std::string_view wanted) const;  // this type or one that it derives from
  std::vector<const ActionInfo*> FindActions(std::string_view action) const;

  // `object` is always the address of an object of exactly this type (for a polymorphic one: dynamic_cast<void*>).
  void Read(void* object, const Json& json, Reader& reader) const;
  Json Write(const void* object) const;  // base first, then in the order of description
  void Copy(const void* from, void* to, const Copies& copies) const;
  // The field itself; null when there is none of this name and type.
  template <class V>
  V* FindField(void* object, std::string_view field) const {
    return static_cast<V*>(FindField(object, field, typeid(V)));
  }

  const std::string name;
  std::unique_ptr<Referable> (*make)() = nullptr;  // null where there is nothing to make: records, abstract types
  bool isComponent = false;                        // of scene objects; those alone have the following
  uint32_t steps = 0;                              // which per-frame steps the type overrides
  int startRank = 0;                               // who starts first

 private:
  template <class>
  friend class Type;
  friend struct TypeRegistration;

  [[gnu::cold]] void AddField(std::string_view field, ptrdiff_t offset, const ValueKind& kind);
  [[gnu::cold]] void AddAction(std::unique_ptr<ActionInfo> action);
  bool ReadField(void* object, std::string_view field, const Json& json, Reader& reader) const;
  void* FindField(void* object, std::string_view field, const std::type_info& type) const;

  const TypeInfo* base = nullptr;
  void* (*toBase)(void*) = nullptr;
  std::vector<FieldInfo> fields;
  std::vector<std::unique_ptr<ActionInfo>> actions;
};

template <class T>
class Type {
 public:
  explicit Type(TypeInfo& info) : info(info) {}

  // C is T, or a parent whose member it is.
  template <class V, class C>
  Type& Field(std::string_view name, V C::* member) {
    V T::* const ownMember = member;
    static_assert(sizeof(ownMember) == sizeof(ptrdiff_t), "a pointer to a member is its distance from the object's start");
    info.AddField(name, std::bit_cast<ptrdiff_t>(ownMember), ValueKind::Of<V>());
    return *this;
  }

  template <class Result, class C>
  Type& Action(std::string_view name, Result (C::*operation)()) {
    const auto ofAny = static_cast<Result (Referable::*)()>(static_cast<Result (T::*)()>(operation));
    info.AddAction(std::make_unique<PlainAction<Result>>(name, ofAny));
    return *this;
  }
  template <class Result, class C, class V>
  Type& Action(std::string_view name, Result (C::*operation)(V)) {
    const auto ofAny = static_cast<Result (Referable::*)(V)>(static_cast<Result (T::*)(V)>(operation));
    info.AddAction(std::make_unique<ActionWith<Result, V>>(name, ofAny));
    return *this;
  }

  // Everything that the parent class describes belongs to this type as well.
  template <class Parent>
  Type& Base() {
    info.base = &TypeInfo::Of<Parent>();
    info.toBase = [](void* object) -> void* { return static_cast<Parent*>(static_cast<T*>(object)); };
    return *this;
  }

 private:
  TypeInfo& info;
};

namespace detail {

template <class T>
T DescribedBy(void (*)(Type<T>&));

// A class without a Describe of its own has its parent's.
template <class T>
using Describer = decltype(DescribedBy(&T::Describe));

template <class T>
void Describe(TypeInfo& info) {
  if constexpr (std::is_base_of_v<Referable, T> && std::is_default_constructible_v<T> && !std::is_abstract_v<T>)
    info.make = [] { return std::unique_ptr<Referable>(new T); };
  if constexpr (requires { T::template StepsOf<T>(); }) {
    info.isComponent = true;
    info.steps = T::template StepsOf<T>();
    info.startRank = static_cast<int>(T::START_RANK);
  }
  Type<T> type(info);
  if constexpr (requires { &T::Describe; }) {
    if constexpr (std::is_same_v<Describer<T>, T>)
      T::Describe(type);
    else
      type.template Base<Describer<T>>();
  }
}

}  // namespace detail

template <class T>
const TypeInfo& TypeInfo::Of() {
  static const TypeInfo info(TypeName<T>(), &detail::Describe<T>);
  return info;
}

template <class V>
const ValueKind& ValueKind::Of() {
  static const ValueKind kind = {
      typeid(V),
      [](void* value, const Json& json, Reader& reader) { Value<V>::Read(json, *static_cast<V*>(value), reader); },
      [](const void* value) { return Value<V>::Write(*static_cast<const V*>(value)); },
      [](const void* from, void* to, const Copies& copies) {
        V& copy = *static_cast<V*>(to);
        copy = *static_cast<const V*>(from);
        if constexpr (Value<V>::HAS_REFERENCES) Value<V>::Redirect(copy, copies);
      }};
  return kind;
}

// Nearly every type has fields of these kinds; compiled once, in Type.cpp.
extern template const ValueKind& ValueKind::Of<bool>();
extern template const ValueKind& ValueKind::Of<int>();
extern template const ValueKind& ValueKind::Of<float>();
extern template const ValueKind& ValueKind::Of<std::string>();
extern template const ValueKind& ValueKind::Of<Color>();
extern template const ValueKind& ValueKind::Of<glm::vec2>();
extern template const ValueKind& ValueKind::Of<glm::vec3>();
extern template const ValueKind& ValueKind::Of<std::vector<std::string>>();
extern template struct PlainAction<void>;
extern template struct ActionWith<void, bool>;
extern template struct ActionWith<void, int>;
extern template struct ActionWith<void, float>;
extern template struct ActionWith<void, const std::string&>;

struct TypeRegistration {
  TypeRegistration(std::string_view name, const TypeInfo& (*type)());
};

// Lets data name this type. Stands once, in the type's .cpp file.
#define REGISTER_TYPE(T) static const TypeRegistration registration##T(TypeName<T>(), &TypeInfo::Of<T>)

// A plain record inside another: a JSON object with a member for each field.
template <class V>
  requires(requires { &V::Describe; } && !std::is_base_of_v<Referable, V>)
struct Value<V> {
  static constexpr bool HAS_REFERENCES = true;
  static bool Accepts(const Json& json) { return json.IsObject(); }
  static void Read(const Json& json, V& value, Reader& reader) { TypeInfo::Of<V>().Read(&value, json, reader); }
  static Json Write(const V& value) { return TypeInfo::Of<V>().Write(&value); }
  static void Redirect(V& value, const Copies& copies) { TypeInfo::Of<V>().Copy(&value, &value, copies); }
};

// Saved records: every described field, compact, in the order of description. Reading ignores unknown members, keeps the
// default of missing ones, and throws JsonError for a text that is no JSON.
template <class V>
std::string WriteRecord(const V& record) {
  return Value<V>::Write(record).Write();
}
template <class V>
V ReadRecord(std::string_view text) {
  V record{};
  Reader reader(std::string(TypeName<V>()), true);
  Value<V>::Read(Json::Parse(text), record, reader);
  return record;
}
