#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/base/Ref.h"

// Helps to read values from JSON: keeps track of the field that is being read, names it in error messages, and finds the
// objects that the JSON refers to. This base class can't find any objects; the subclasses for scene files and assets can.
class Reader {
 public:
  explicit Reader(std::string file, bool allowsUnknown = false) : allowsUnknown(allowsUnknown), file(std::move(file)) {}
  virtual ~Reader() = default;

  // If true, unknown members and null values are ignored, as in saved records and replies of servers.
  const bool allowsUnknown;

  // Logs an error that names the file, the object and the field, and says what was expected. The field keeps its default.
  [[gnu::cold]] void ReportExpected(std::string_view what, const Json& found) const;
  [[gnu::cold]] void ReportError(std::string_view message) const;

  template <class T>
  T* Find(const std::string& reference) {
    return dynamic_cast<T*>(FindAny(reference, FamilyOf<T>(), &Accept<T>, TypeName<T>()));
  }

  // Returns true for a text, which names an object, and for null, which stands for no object. Logs an error for any other
  // value.
  bool IsReference(const Json& json) const;
  // Finds the object that a field's value refers to. Call IsReference first.
  template <class T>
  T* Resolve(const Json& reference) {
    return dynamic_cast<T*>(ResolveAny(reference, FamilyOf<T>(), &Accept<T>, TypeName<T>()));
  }

  // While this object lives, error messages include the name of the field or list item that is being read.
  class FieldScope {
   public:
    FieldScope(Reader& reader, std::string_view name) : reader(reader) { reader.place.push_back(name); }
    ~FieldScope() { reader.place.pop_back(); }

   private:
    Reader& reader;
  };

 protected:
  using Accepts = bool (*)(Referable&);

  // `family` is the kind of resource to search (Resources.h), or empty for objects and components of a scene.
  virtual Referable* FindAny(const std::string& reference, std::string_view family, Accepts accepts,
                             std::string_view wanted);
  virtual std::string Where() const { return file; }

  std::string file;

 private:
  Referable* ResolveAny(const Json& reference, std::string_view family, Accepts accepts, std::string_view wanted);
  template <class T>
  static bool Accept(Referable& candidate) {
    return dynamic_cast<T*>(&candidate) != nullptr;
  }
  template <class T>
  static constexpr std::string_view FamilyOf() {
    if constexpr (requires { T::FAMILY; })
      return T::FAMILY;
    else
      return {};
  }

  std::vector<std::string_view> place;
};

// Maps original objects to their copies while a tree of objects is copied.
class Copies {
 public:
  void Add(const Referable& original, Referable& copy);
  Referable* Find(const Referable& original) const {
    return original.Slot() < copies.size() ? copies[original.Slot()] : nullptr;
  }
  void Clear();

 private:
  std::vector<Referable*> copies;  // the copies, indexed by Slot() of the originals; null: not copied
  std::vector<uint32_t> used;
};
