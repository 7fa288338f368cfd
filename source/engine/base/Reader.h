#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/base/Ref.h"

// Goes along while values are read from data: it knows where we are, says what is wrong there, and finds what is referred
// to. This one knows no objects; the reader of scene files does.
class Reader {
 public:
  explicit Reader(std::string file, bool allowsUnknown = false) : allowsUnknown(allowsUnknown), file(std::move(file)) {}
  virtual ~Reader() = default;

  const bool allowsUnknown;  // saved records may hold members that this version no longer knows

  // One line in the log: the file, the object, the field, what was expected. The value keeps its default.
  [[gnu::cold]] void Expected(std::string_view what, const Json& found) const;
  [[gnu::cold]] void Wrong(std::string_view message) const;

  template <class T>
  T* Find(const std::string& reference) {
    return dynamic_cast<T*>(FindAny(reference, FamilyOf<T>(), &Accept<T>, TypeName<T>()));
  }

  // The same for a field, in which null refers to nothing. What is no reference gives a line in the log.
  bool IsReference(const Json& json) const;
  template <class T>
  T* Follow(const Json& reference) {
    return dynamic_cast<T*>(FollowAny(reference, FamilyOf<T>(), &Accept<T>, TypeName<T>()));
  }

  // Names the field or list item that is being read, for as long as it lives.
  class Inside {
   public:
    Inside(Reader& reader, std::string_view name) : reader(reader) { reader.place.push_back(name); }
    ~Inside() { reader.place.pop_back(); }

   private:
    Reader& reader;
  };

 protected:
  using Accepts = bool (*)(Referable&);

  // `family` is the kind of resource that may bear the name (Resources.h), or empty for things that live in a scene.
  virtual Referable* FindAny(const std::string& reference, std::string_view family, Accepts accepts,
                             std::string_view wanted);
  virtual std::string Where() const { return file; }

  std::string file;

 private:
  Referable* FollowAny(const Json& reference, std::string_view family, Accepts accepts, std::string_view wanted);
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

// From the originals to their copies, while a tree of objects is copied.
class Copies {
 public:
  void Add(const Referable& original, Referable& copy);
  Referable* Find(const Referable& original) const {
    return original.Slot() < copies.size() ? copies[original.Slot()] : nullptr;
  }
  void Clear();

 private:
  std::vector<Referable*> copies;  // by the original's slot
  std::vector<uint32_t> used;
};
