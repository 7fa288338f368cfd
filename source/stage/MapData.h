#pragma once

#include <string>
#include <vector>

#include "engine/motion/Animator.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/AudioClip.h"
#include "songs/NoteMappingData.h"

class AllModLoader;
class Character;
class TextScoreBonusEffect;

// A stage: who stands on it, what moves there, and what it brings along for its song.
class MapData : public Component {
 public:
  // Who sings. The lists hold others of the same side, whom notes call by their tag.
  Ref<Character> myPlayer, opPlayer, girlFriendPlayer;
  std::vector<Ref<Character>> myPlayers, opPlayers, girlFriendPlayers;
  bool isAllowChangeCharacter = true;  // the player's own choice may stand here
  bool isAllowSwapPosition = false;    // SwapCharacter moves the figures as well

  // What is played before the song, after it, and when it is lost
  std::vector<Ref<SceneObject>> listStartAnimation, listEndAnimation, listLoseAnimation;
  Ref<AudioClip> backgroundMusicStart, backgroundMusicEnd;
  Ref<Animator> animCustomGameOver;

  std::vector<Ref<SceneObject>> listTick;  // moves on the beat

  // In place of the game's own
  Ref<SceneObject> tapArea, perfectArea;
  Ref<SceneObject> shortNote, longNote, tapEffect;
  Ref<TextScoreBonusEffect> textScoreBonusEffect;
  Ref<SceneObject> healthBarCustom, timeBarCustom;
  Ref<AudioClip> musicInst, musicVoice;
  std::vector<std::string> noteDatas;  // the names of its charts: easy, normal, hard
  Ref<NoteMappingData> noteMappingData;
  Ref<AllModLoader> allModLoader;
  Ref<SceneObject> videoPlayer;
  bool isYoutubeVideoOnly = false;

  // Health
  float enemyDamage = 0;               // each note that the opponent sings costs so much ...
  int minHPRemainWhenEnemyDamage = 0;  // ... but never the last of it
  int hpReduceWhenPressWrong = 1;
  int maxHealth = 0;  // below 1: as everywhere

  std::vector<Ref<Character>> GetMyPlayer(const std::string& tag) const;  // who sings such notes; the main one if nobody
  std::vector<Ref<Character>> GetOpPlayer(const std::string& tag) const;
  std::vector<Ref<Character>> GetGirlFriendPlayer(const std::string& tag) const;

  static void SwapCharacter(Character& a, Character& b, bool useSelectionScale);  // they change places
  void SwapCharacter();                                                           // the two sides change roles

  void ChangeMyPlayerInMap(SceneObject* object);
  void ChangeOpPlayerInMap(SceneObject* object);
  void ChangeGirlfriendInMap(SceneObject* object);

  static void Describe(Type<MapData>& type);
};
