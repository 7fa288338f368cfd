#include "stage/ResourceManager.h"

#include <algorithm>

REGISTER_TYPE(ResourceManager);

bool ResourceManager::IsExisted(const std::string& characterId) {
  return CharacterResourceList(allCharacters).Contains(characterId);
}

bool ResourceManager::IsAssignedResource(const std::string& characterId) const {
  const auto has = [&](const Ref<CharacterResourceCollection>& part) {
    return part && part->Resources().Contains(characterId);
  };
  return has(boyfriends) || has(girlfriends) || has(opponents);
}

void ResourceManager::RemoveNullResources(const CharacterResourceList::List& resources) {
  for (auto empties = resources.size(); empties > 0; --empties) {
    const auto empty = std::ranges::find_if(allCharacters, [](const auto& resource) { return !resource; });
    if (empty == allCharacters.end()) return;
    allCharacters.erase(empty);
  }
}

void ResourceManager::Describe(Type<ResourceManager>& type) {
  type.Field("allCharacters", &ResourceManager::allCharacters)
      .Field("boyfriends", &ResourceManager::boyfriends)
      .Field("girlfriends", &ResourceManager::girlfriends)
      .Field("opponents", &ResourceManager::opponents);
}
