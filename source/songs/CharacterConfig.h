#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/files/Resources.h"
#include "engine/scene/SceneObject.h"

class AudioClip;

// The pitches of a character's recorded voices, in semitones, for one song. Songs without an entry use commonInstOffsets.
struct CharacterSongData {
  std::string songId;
  std::vector<int> instOffsets;

  static void Describe(Type<CharacterSongData>& type);
};

// A character that players can try out, with its voices and songs.
struct CharacterData {
  std::string characterID;
  Ref<SceneObject> characterTemplate;
  Ref<Sprite> characterIcon;
  std::vector<Ref<AudioClip>> voices;
  std::vector<int> commonInstOffsets;  // used for songs that have no entry in instOffsets
  std::vector<CharacterSongData> instOffsets;
  std::vector<std::string> songIds;  // the first song is unlocked together with the character

  const std::vector<int>& GetInstOffsets(const std::string& songId) const;

  static void Describe(Type<CharacterData>& type);
};

class CharacterConfig : public DataAsset {
 public:
  std::vector<CharacterData> characterData;  // the characters, in the order in which they are shown

  const CharacterData* Find(const std::string& characterID) const;

  static void Describe(Type<CharacterConfig>& type);
};
