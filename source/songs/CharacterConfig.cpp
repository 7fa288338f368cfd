#include "songs/CharacterConfig.h"

#include "engine/sound/AudioClip.h"

const std::vector<int>& CharacterData::GetInstOffsets(const std::string& songId) const {
  for (const CharacterSongData& song : instOffsets)
    if (song.songId == songId) return song.instOffsets;
  return commonInstOffsets;
}

const CharacterData* CharacterConfig::Find(const std::string& characterID) const {
  for (const CharacterData& character : characterData)
    if (character.characterID == characterID) return &character;
  return nullptr;
}

void CharacterSongData::Describe(Type<CharacterSongData>& type) {
  type.Field("songId", &CharacterSongData::songId).Field("instOffsets", &CharacterSongData::instOffsets);
}

void CharacterData::Describe(Type<CharacterData>& type) {
  type.Field("characterID", &CharacterData::characterID)
      .Field("characterTemplate", &CharacterData::characterTemplate)
      .Field("characterIcon", &CharacterData::characterIcon)
      .Field("voices", &CharacterData::voices)
      .Field("commonInstOffsets", &CharacterData::commonInstOffsets)
      .Field("instOffsets", &CharacterData::instOffsets)
      .Field("songIds", &CharacterData::songIds);
}

void CharacterConfig::Describe(Type<CharacterConfig>& type) { type.Field("characterData", &CharacterConfig::characterData); }
REGISTER_TYPE(CharacterConfig);
