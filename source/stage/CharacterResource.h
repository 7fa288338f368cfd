#pragma once

#include <string>
#include <vector>

#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Resources.h"

// A character that players can pick: its id and its icon.
class CharacterResource : public DataAsset {
 public:
  std::string id;
  Ref<SpriteRenderer> iconRenderer;  // supplies the icon if iconSprite is null
  Ref<Sprite> iconSprite;

  static CharacterResource& CreateFromRenderer(const std::string& id, const Ref<SpriteRenderer>& renderer);
  static CharacterResource& CreateFromSprite(const std::string& id, const Ref<Sprite>& sprite);

  const std::string& Id() const { return id; }
  Ref<Sprite> Icon() const;

  static void Describe(Type<CharacterResource>& type);
};

// Reads and changes a list of characters that is stored in another object.
class CharacterResourceList {
 public:
  using List = std::vector<Ref<CharacterResource>>;

  explicit CharacterResourceList(List& characterResources) : list(characterResources) {}

  List::const_iterator begin() const { return list.begin(); }
  List::const_iterator end() const { return list.end(); }
  bool Contains(const std::string& id) const;

  // Adds a character at the front if `insertFlag` is true, else at the end. Ignores an id that is already in the list.
  void Add(const Ref<CharacterResource>& resource, bool insertFlag);
  void Remove(const std::string& id);  // only removes the first character with this id
  void AddRange(const List& resources) { list.insert(list.end(), resources.begin(), resources.end()); }
  void Clear() { list.clear(); }

 private:
  List& list;
};

// Characters in the order in which a screen shows them.
class CharacterResourceCollection : public DataAsset {
 public:
  CharacterResourceList::List characterResources;

  CharacterResourceList Resources() { return CharacterResourceList(characterResources); }

  static void Describe(Type<CharacterResourceCollection>& type);
};
