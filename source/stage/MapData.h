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

// A stage: its characters, the objects that move on the beat, and its settings for the song. The fields are set in the
// stage's file. The game uses a default for each missing field.
class MapData : public Component {
 public:
  static inline Ref<MapData> ins;  // the stage of the running song

  // The player's singer, the opponent and the drummer. The lists below contain further characters: some sing only the notes
  // with their tag, others are hidden until they replace one of these three.
  Ref<Character> myPlayer, opPlayer, girlFriendPlayer;
  std::vector<Ref<Character>> myPlayers, opPlayers, girlFriendPlayers;
  bool isAllowChangeCharacter = true;  // whether players may choose other characters and another stage
  bool isAllowSwapPosition = false;    // whether the singers swap places when the player plays as the opponent

  // Animations that are shown one after another: before the song, after it, or when it is lost.
  std::vector<Ref<SceneObject>> listStartAnimation, listEndAnimation, listLoseAnimation;
  std::vector<Ref<SceneObject>> listTick;  // objects that move on each beat

  Ref<AllModLoader> allModLoader;  // changes the scenery while the song runs

  // Appearance
  Ref<SceneObject> tapArea;                         // the hit line with its four lanes
  Ref<SceneObject> perfectArea;                     // the upper hit line, for modes with two
  Ref<SceneObject> shortNote, longNote;             // templates of the notes
  Ref<SceneObject> tapEffect;                       // template of the effect at a hit; must have a TouchEffect
  Ref<TextScoreBonusEffect> textScoreBonusEffect;   // template of the rating that appears at a hit
  Ref<SceneObject> healthBarCustom, timeBarCustom;  // templates of bars that replace the HUD's default ones
  Ref<Animator> animCustomGameOver;                 // shows that the song is lost, instead of the default animation
  Ref<VideoSurface> videoPlayer;    // video behind the notes; its sound replaces the song's music, unless musicInst is set
  bool isYoutubeVideoOnly = false;  // whether the video's sound is ignored

  // Music and charts
  Ref<AudioClip> backgroundMusicStart, backgroundMusicEnd;  // music for the animations before and after the song
  Ref<AudioClip> musicInst, musicVoice;                     // instrumental and voices, used instead of the song's own
  std::vector<std::string> noteDatas;                       // charts for easy, normal and hard, instead of the song's own
  Ref<NoteMappingData> noteMappingData;

  bool UsesFilmSound() const;

  // Health. Each damage value is multiplied by GameConstants::HEALTH_DECREASE_FACTOR.
  float enemyDamage = 0;  // health that the player loses for each note that the opponent sings
  int hpReduceWhenPressWrong = 1;
  int maxHealth = 0;  // below 1: the game's default
  int minHPRemainWhenEnemyDamage = 0;

  // These three functions return the characters with this tag, or only the main character if no character has the tag.
  std::vector<Ref<Character>> GetMyPlayer(const std::string& noteTag) const { return WithTag(noteTag, myPlayers, myPlayer); }
  std::vector<Ref<Character>> GetOpPlayer(const std::string& noteTag) const { return WithTag(noteTag, opPlayers, opPlayer); }
  std::vector<Ref<Character>> GetGirlFriendPlayer(const std::string& noteTag) const {
    return WithTag(noteTag, girlFriendPlayers, girlFriendPlayer);
  }
  std::vector<Ref<Character>> AllCharacters() const;  // all characters except girlFriendPlayers, without duplicates

  void SwapCharacter();  // lets the player play as the opponent; a second call undoes this
  // Swaps the places of two characters. If `useSelectionScale` is false, both keep their size and are mirrored. If it is
  // true, `a` replaces `b`, which the caller then destroys: `a` gets the size of `b`, corrected by characterSelectionScale,
  // and faces the way that `b` did.
  static void SwapCharacter(Character& a, Character& b, bool useSelectionScale);

  void AddTick(MusicController& music);  // subscribes the characters and listTick to the beat
  void RemoveTick(MusicController& music);

  Event<> onSingersChanged;  // raised when one of the two singers was replaced during the song

  // These three functions replace a character during the song. The caller must hide the previous one.
  void ChangeMyPlayerInMap(Ref<SceneObject> character);
  void ChangeOpPlayerInMap(Ref<SceneObject> character);
  void ChangeGirlfriendInMap(Ref<SceneObject> character);

  static void Describe(Type<MapData>& type);

 private:
  static std::vector<Ref<Character>> WithTag(const std::string& noteTag, const std::vector<Ref<Character>>& characters,
                                             const Ref<Character>& main);
  bool ChangeInMap(const char* operation, const Ref<SceneObject>& object, Ref<Character>& place);
};
