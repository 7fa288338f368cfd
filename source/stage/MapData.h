#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "songs/NoteMappingData.h"

class AudioClip;
class Animator;
class AllModLoader;
class Character;
class MusicController;
class TextScoreBonusEffect;
class VideoSurface;

// A stage: who stands on it, what moves there on the beat, and all that it brings along for its song. Its author fills the
// fields; whatever is left out, the game has an answer to.
class MapData : public Component {
 public:
  static inline Ref<MapData> ins;  // that of the running song

  // The singers. Of the further ones, some sing notes with a tag of their own, and others wait, hidden, for their entrance.
  Ref<Character> myPlayer, opPlayer, girlFriendPlayer;
  std::vector<Ref<Character>> myPlayers, opPlayers, girlFriendPlayers;
  bool isAllowChangeCharacter = true;  // the player's own choice of characters and stage counts here
  bool isAllowSwapPosition = false;    // whoever sings the other side also stands there

  std::vector<Ref<SceneObject>> listStartAnimation, listEndAnimation, listLoseAnimation;  // shown one after another
  std::vector<Ref<SceneObject>> listTick;                                                 // on each beat

  Ref<AllModLoader> allModLoader;  // the scenery changes while the song runs

  // What is seen of the notes
  Ref<SceneObject> tapArea;              // the hit line with its four lanes
  Ref<SceneObject> perfectArea;          // the upper one, for modes with two
  Ref<SceneObject> shortNote, longNote;  // templates, as the next two
  Ref<SceneObject> tapEffect;            // with a TouchEffect
  Ref<TextScoreBonusEffect> textScoreBonusEffect;
  Ref<SceneObject> healthBarCustom, timeBarCustom;
  Ref<Animator> animCustomGameOver;
  Ref<VideoSurface> videoPlayer;    // a film behind the notes, whose sound is the song's music ...
  bool isYoutubeVideoOnly = false;  // ... or only its picture counts

  // What is heard, and sung
  Ref<AudioClip> backgroundMusicStart, backgroundMusicEnd;  // while it shows the animations
  Ref<AudioClip> musicInst, musicVoice;                     // in place of the song's own files
  std::vector<std::string> noteDatas;                       // the names of its charts: easy, normal, hard
  Ref<NoteMappingData> noteMappingData;

  bool IsFilmMusic() const;

  // Health, in units of damage
  float enemyDamage = 0;  // by each note that the opponent sings
  int hpReduceWhenPressWrong = 1;
  int maxHealth = 0;  // below 1: as everywhere
  int minHPRemainWhenEnemyDamage = 0;

  // Whoever sings the notes of this tag: those who bear it, else the main character alone.
  std::vector<Ref<Character>> GetMyPlayer(const std::string& noteTag) const { return Bearing(noteTag, myPlayers, myPlayer); }
  std::vector<Ref<Character>> GetOpPlayer(const std::string& noteTag) const { return Bearing(noteTag, opPlayers, opPlayer); }
  std::vector<Ref<Character>> GetGirlFriendPlayer(const std::string& noteTag) const {
    return Bearing(noteTag, girlFriendPlayers, girlFriendPlayer);
  }
  std::vector<Ref<Character>> AllCharacters() const;  // each once, the main ones first

  void SwapCharacter();  // the player takes the opponent's side
  // They change places. With `useSelectionScale` each grows or shrinks as it does on the screens where characters are
  // chosen, and turns to where the other one looked; else each is mirrored.
  static void SwapCharacter(Character& a, Character& b, bool useSelectionScale);

  void AddTick(MusicController& music);  // all that moves on the beat
  void RemoveTick(MusicController& music);

  // During a song another character takes the part of the one before, whom the caller hides.
  Event<> onSingersChanged;
  void ChangeMyPlayerInMap(Ref<SceneObject> character);
  void ChangeOpPlayerInMap(Ref<SceneObject> character);
  void ChangeGirlfriendInMap(Ref<SceneObject> character);

  static void Describe(Type<MapData>& type);

 private:
  static std::vector<Ref<Character>> Bearing(const std::string& noteTag, const std::vector<Ref<Character>>& characters,
                                             const Ref<Character>& main);
  bool ChangeInMap(const char* operation, const Ref<SceneObject>& object, Ref<Character>& place);
};
