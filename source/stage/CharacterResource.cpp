#include "stage/CharacterResource.h"

#include <algorithm>

#include "engine/Engine.h"

REGISTER_TYPE(CharacterResource);
REGISTER_TYPE(CharacterResourceCollection);

CharacterResource& CharacterResource::CreateFromRenderer(const std::string& id, const Ref<SpriteRenderer>& renderer) {
  auto& resource = engine->resources.Make<CharacterResource>();
  resource.id = id;
  resource.iconRenderer = renderer;
  return resource;
}

CharacterResource& CharacterResource::CreateFromSprite(const std::string& id, const Ref<Sprite>& sprite) {
  auto& resource = engine->resources.Make<CharacterResource>();
  resource.id = id;
  resource.iconSprite = sprite;
  return resource;
}

Ref<Sprite> CharacterResource::Icon() const {
  if (iconSprite) return iconSprite;
  return iconRenderer ? iconRenderer->sprite : nullptr;
}

// --- lists -----------------------------------------------------------------------------------------------------------

static auto Is(const std::string& id) {
  return [&id](const Ref<CharacterResource>& resource) { return resource && resource->id == id; };
}

bool CharacterResourceList::Contains(const std::string& id) const { return std::ranges::any_of(list, Is(id)); }

void CharacterResourceList::Add(const Ref<CharacterResource>& resource, bool insertFlag) {
  if (!Contains(resource->id)) list.insert(insertFlag ? list.begin() : list.end(), resource);
}

void CharacterResourceList::Remove(const std::string& id) {
  const auto found = std::ranges::find_if(list, Is(id));
  if (found != list.end()) list.erase(found);
}

void CharacterResource::Describe(Type<CharacterResource>& type) {
  type.Field("id", &CharacterResource::id)
      .Field("iconRenderer", &CharacterResource::iconRenderer)
      .Field("iconSprite", &CharacterResource::iconSprite);
}

void CharacterResourceCollection::Describe(Type<CharacterResourceCollection>& type) {
  type.Field("characterResources", &CharacterResourceCollection::characterResources);
}
