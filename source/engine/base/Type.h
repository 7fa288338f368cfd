#pragma once

#include <bit>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/Value.h"

// Lets JSON files set the fields and call the functions of a class by name. The class lists them in one static function:
//
//   void RevivePanel::Describe(Type<RevivePanel>& type) {
//     type.Field("label", &RevivePanel::label)
//         .Field("seconds", &RevivePanel::seconds)
//         .Action("Accept", &RevivePanel::Accept);
//   }
//   REGISTER_TYPE(RevivePanel);   // only for types whose names appear in JSON files, such as components
//
// Saving a record and copying an object use the same list. A field that isn't listed is neither saved nor copied: it starts
// with its default.
template <class T>
class Type;

class TypeInfo;

// How to read, write and copy values of one type.
struct ValueOperations {
  template <class V>
  static const ValueOperations& Of();

  const std::type_info& type;
  void (*read)(void* value, const Json& json, Reader& reader);
  Json (*write)(const void* value);
  void (*copy)(const void* from, void* to, const Copies& copies);
};

struct FieldInfo {
  void* In(void* object) const { return static_cast<char*>(object) + offset; }
  const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }

  std::string name;
  ptrdiff_t offset;  // in bytes, from the start of the class whose Describe function lists the field
  const ValueOperations& operations;
};

// An argument for an action, read once from a JSON file and then stored.
struct Argument {
  virtual ~Argument();
  virtual std::unique_ptr<Argument> Copy(const Copies& copies) const = 0;
};

template <class V>
struct TypedArgument : Argument {
  explicit TypedArgument(V value = {}) : value(std::move(value)) {}
  std::unique_ptr<Argument> Copy(const Copies& copies) const override {
    auto copy = std::make_unique<TypedArgument>(value);
    Value<V>::RemapReferences(copy->value, copies);
    return copy;
  }
  V value;
};

// An action: a member function that JSON files can call by name, with one argument or none. Several actions may share a name
// if their arguments differ in type.
class ActionInfo {
 public:
  explicit ActionInfo(std::string_view name) : name(name) {}
  virtual ~ActionInfo();
  virtual bool TakesArgument() const = 0;
  virtual bool Accepts(const Json& argument) const = 0;
  virtual std::unique_ptr<Argument> ReadArgument(const Json& json, Reader& reader) const = 0;
  // If `argument` is null or has the wrong type, the action gets a default value.
  virtual void Call(Referable& object, const Argument* argument) const = 0;

  const std::string name;
};

// PlainAction and ActionWithArgument store the actions of all classes as member functions of Referable. So the compiler
// can't check that an action is called on an object of the right class: callers must make sure of that.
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
struct ActionWithArgument : ActionInfo {
  using Plain = std::remove_cvref_t<V>;

  ActionWithArgument(std::string_view name, Result (Referable::*operation)(V)) : ActionInfo(name), operation(operation) {}
  bool TakesArgument() const override { return true; }
  bool Accepts(const Json& argument) const override { return Value<Plain>::Accepts(argument); }
  std::unique_ptr<Argument> ReadArgument(const Json& json, Reader& reader) const override {
    auto argument = std::make_unique<TypedArgument<Plain>>();
    if (!json.IsNull()) Value<Plain>::Read(json, argument->value, reader);
    return argument;
  }
  void Call(Referable& object, const Argument* argument) const override {
    const auto* given = dynamic_cast<const TypedArgument<Plain>*>(argument);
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
  static const TypeInfo* Find(std::string_view name);  // null if no such type is registered
  static std::vector<const TypeInfo*> All();

  bool Is(std::string_view wanted) const;  // whether this type, or a type that it derives from, has this name
  std::vector<const ActionInfo*> FindActions(std::string_view action) const;

  // Read, Write, Copy and FindField need the address of the whole object, which must be of exactly this type. For a
  // polymorphic object, dynamic_cast<void*>(pointer) returns that address.
  void Read(void* object, const Json& json, Reader& reader) const;
  Json Write(const void* object) const;  // the base type's fields first, then this type's own, in the order of Describe
  void Copy(const void* from, void* to, const Copies& copies) const;
  // Returns a pointer to the field, or null if no field has this name and type.
  template <class V>
  V* FindField(void* object, std::string_view field) const {
    return static_cast<V*>(FindField(object, field, typeid(V)));
  }

  const std::string name;
  std::unique_ptr<Referable> (*make)() = nullptr;  // creates an object; null for plain records and abstract types
  bool isComponent = false;                        // if false, `steps` and `startRank` aren't used
  uint32_t steps = 0;                              // bits of Component::Step: the per-frame hooks that the type overrides
  int startRank = 0;                               // a StartRank; lower ones start first

 private:
  template <class>
  friend class Type;
  friend struct TypeRegistration;

  [[gnu::cold]] void AddField(std::string_view field, ptrdiff_t offset, const ValueOperations& operations);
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

  // Adds a field to the description of the class T. V is the type of the field, and C is the class that declares it: T
  // itself, or a parent class.
  template <class V, class C>
  Type& Field(std::string_view name, V C::* member) {
    V T::* const ownMember = member;
    static_assert(sizeof(ownMember) == sizeof(ptrdiff_t), "a pointer to a member is its distance from the object's start");
    info.AddField(name, std::bit_cast<ptrdiff_t>(ownMember), ValueOperations::Of<V>());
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
    info.AddAction(std::make_unique<ActionWithArgument<Result, V>>(name, ofAny));
    return *this;
  }

  // Adds the fields and actions of the parent class.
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

// The class that declares the Describe function of T: T itself, or a parent class.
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
const ValueOperations& ValueOperations::Of() {
  static const ValueOperations operations = {
      typeid(V),
      [](void* value, const Json& json, Reader& reader) { Value<V>::Read(json, *static_cast<V*>(value), reader); },
      [](const void* value) { return Value<V>::Write(*static_cast<const V*>(value)); },
      [](const void* from, void* to, const Copies& copies) {
        V& copy = *static_cast<V*>(to);
        copy = *static_cast<const V*>(from);
        if constexpr (Value<V>::HAS_REFERENCES) Value<V>::RemapReferences(copy, copies);
      }};
  return operations;
}

// Nearly every type needs these templates, so they are compiled only once, in Type.cpp.
extern template const ValueOperations& ValueOperations::Of<bool>();
extern template const ValueOperations& ValueOperations::Of<int>();
extern template const ValueOperations& ValueOperations::Of<float>();
extern template const ValueOperations& ValueOperations::Of<std::string>();
extern template const ValueOperations& ValueOperations::Of<Color>();
extern template const ValueOperations& ValueOperations::Of<glm::vec2>();
extern template const ValueOperations& ValueOperations::Of<glm::vec3>();
extern template const ValueOperations& ValueOperations::Of<std::vector<std::string>>();
extern template struct PlainAction<void>;
extern template struct ActionWithArgument<void, bool>;
extern template struct ActionWithArgument<void, int>;
extern template struct ActionWithArgument<void, float>;
extern template struct ActionWithArgument<void, const std::string&>;

struct TypeRegistration {
  TypeRegistration(std::string_view name, const TypeInfo& (*type)());
};

// Lets JSON files use this type by name. Write it once, in the type's .cpp file.
#define REGISTER_TYPE(T) static const TypeRegistration registration##T(TypeName<T>(), &TypeInfo::Of<T>)

// Lets a field be a struct, if that struct has a Describe function. In JSON, the field is an object with one member for each
// field of the struct.
template <class V>
  requires(requires { &V::Describe; } && !std::is_base_of_v<Referable, V>)
struct Value<V> {
  static constexpr bool HAS_REFERENCES = true;
  static bool Accepts(const Json& json) { return json.IsObject(); }
  static void Read(const Json& json, V& value, Reader& reader) { TypeInfo::Of<V>().Read(&value, json, reader); }
  static Json Write(const V& value) { return TypeInfo::Of<V>().Write(&value); }
  static void RemapReferences(V& value, const Copies& copies) { TypeInfo::Of<V>().Copy(&value, &value, copies); }
};

// Converts a record to compact JSON and back, for saving. The JSON has every field that Describe lists, in that order.
// Reading ignores unknown members, keeps the default of missing ones, and throws JsonError if the text isn't JSON.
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
