#pragma once

#include <string>

#include "stage/CharacterResource.h"

// All characters, and which of them players can pick for each role.
class ResourceManager : public DataAsset {
 public:
  CharacterResourceList::List allCharacters;
  Ref<CharacterResourceCollection> boyfriends, girlfriends, opponents;

  CharacterResourceList Boyfriends() const { return boyfriends->Resources(); }
  CharacterResourceList Girlfriends() const { return girlfriends->Resources(); }
  CharacterResourceList Opponents() const { return opponents->Resources(); }
  bool HasBoyfriends() const { return static_cast<bool>(boyfriends); }
  bool HasGirlfriends() const { return static_cast<bool>(girlfriends); }
  bool HasOpponents() const { return static_cast<bool>(opponents); }
  void SetBoyfriends(const Ref<CharacterResourceCollection>& collection) { boyfriends = collection; }
  void SetGirlfriends(const Ref<CharacterResourceCollection>& collection) { girlfriends = collection; }
  void SetOpponents(const Ref<CharacterResourceCollection>& collection) { opponents = collection; }

  void AddCharacter(const Ref<CharacterResource>& resource) { allCharacters.push_back(resource); }
  bool IsExisted(const std::string& characterId);
  // Returns true if players can pick the character for at least one of the three roles.
  bool IsAssignedResource(const std::string& characterId) const;
  // Removes null entries, which deleted characters have left in allCharacters. `resources` is the list of the deleted
  // characters: at most as many entries are removed as it contains.
  void RemoveNullResources(const CharacterResourceList::List& resources);

  static void Describe(Type<ResourceManager>& type);
};
