#pragma once

#include <string>
#include <vector>

#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Resources.h"

// A character that can be picked: its id, and the picture that stands for it.
class CharacterResource : public DataAsset {
 public:
  std::string id;
  Ref<SpriteRenderer> iconRenderer;  // its picture counts when there is none of its own
  Ref<Sprite> iconSprite;

  static CharacterResource& CreateFromRenderer(const std::string& id, const Ref<SpriteRenderer>& renderer);
  static CharacterResource& CreateFromSprite(const std::string& id, const Ref<Sprite>& sprite);

  const std::string& Id() const { return id; }
  Ref<Sprite> Icon() const;

  static void Describe(Type<CharacterResource>& type);
};

// A view of somebody else's list: changes through it are changes of that list.
class CharacterResourceList {
 public:
  using List = std::vector<Ref<CharacterResource>>;

  explicit CharacterResourceList(List& characterResources) : list(characterResources) {}

  List::const_iterator begin() const { return list.begin(); }
  List::const_iterator end() const { return list.end(); }
  bool Contains(const std::string& id) const;

  void Add(const Ref<CharacterResource>& resource, bool insertFlag);  // as the first or as the last; no id comes twice
  void Remove(const std::string& id);                                 // the first of this id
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
