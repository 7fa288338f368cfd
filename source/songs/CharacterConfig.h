#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/files/Resources.h"
#include "engine/scene/SceneObject.h"

class AudioClip;

// At which note (in semitones) each voice of a character sounds as it was recorded, for one song.
struct CharacterSongData {
  std::string songId;
  std::vector<int> instOffsets;

  static void Describe(Type<CharacterSongData>& type);
};

// A character that can be tried out, with the songs for it.
struct CharacterData {
  std::string characterID;
  Ref<SceneObject> characterTemplate;
  Ref<Sprite> characterIcon;
  std::vector<Ref<AudioClip>> voices;
  std::vector<int> commonInstOffsets;  // for every song without an entry of its own
  std::vector<CharacterSongData> instOffsets;
  std::vector<std::string> songIds;  // the first comes with the character

  const std::vector<int>& GetInstOffsets(const std::string& songId) const;

  static void Describe(Type<CharacterData>& type);
};

class CharacterConfig : public DataAsset {
 public:
  std::vector<CharacterData> characterData;  // in the order in which they are shown

  const CharacterData* Find(const std::string& characterID) const;

  static void Describe(Type<CharacterConfig>& type);
};
