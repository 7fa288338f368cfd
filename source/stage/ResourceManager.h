#pragma once

#include <string>

#include "stage/CharacterResource.h"

// All characters, and which of them can be picked for which part.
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
  bool IsAssignedResource(const std::string& characterId) const;           // to any part
  void RemoveNullResources(const CharacterResourceList::List& resources);  // as many empty entries as are given

  static void Describe(Type<ResourceManager>& type);
};
