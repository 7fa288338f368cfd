#pragma once

#include <optional>
#include <string>

#include "core/GameMode.h"
#include "state/PlayResult.h"
#include "tuning/GameConstants.h"

// All settings in which game modes differ. To treat a mode differently, add a setting here instead of checking which mode it
// is. Numbers are references, because the values in tuning/Tuned.inc can change while the game runs.
struct PlayMode {
  enum class WinReport { NEVER, AT_ONCE, AFTER_AD };
  enum class Catalogue { SONGS, EVENT, CHARACTER_TEST };

  const char* scene;             // the scene in which the mode's songs are played
  const char* home;              // the scene to which players return after a song; null: the scene with the name eventId
  const char* stage = nullptr;   // one stage in maps/ for all songs of the mode; null: each song has its own
  const char* scorePrefix = "";  // prefix of the keys under which the mode's scores are saved

  // The week of the story that players must clear to unlock the mode. Until then, its button shows the text `lockedText`.
  const int& unlockWeek = ALWAYS_OPEN;
  const char* lockedText = "";

  // Which songs players can choose from
  Catalogue catalogue = Catalogue::SONGS;
  const char* chartFolder = "Level/";  // below resources/
  bool isStory = false;                // songs are played week by week; songs that are only for free play are left out
  bool hasOnlyNoteUpSongs = false;     // the mode leaves out songs that can't be played with rising notes
  bool setsDifficulty = false;         // the mode sets the difficulty; afterwards the player's own choice is restored

  // Speed of the notes and height of the hit lines, in world units. A duel has two lines, at upperLineY and -upperLineY.
  const float& boxSpeed = GameConstants::BASE_BOX_SPEED;
  const float& lineY = GameConstants::TAP_LINE_Y;
  const float& upperLineY = GameConstants::PERFECT_LINE_Y;

  // When a note reaches the hit line, the view turns to the note's singer. If the next note is more than leastFocusDistance
  // (in world units) behind, the view turns to the next note's singer instead. The view stays on each singer for at least
  // leastFocusTime seconds.
  const float& leastFocusTime = GameConstants::MIN_TIME_CHANGE_FOCUS;
  const float& leastFocusDistance = GameConstants::MIN_DISTANCE_CHANGE_FOCUS;

  // After a song
  WinReport winReport = WinReport::AT_ONCE;                    // when a won song counts for achievements and challenges
  PlayResultGameMode countsAs = PlayResultGameMode::FreePlay;  // the mode for which achievements count a song
  const char* progression = "song_index_";
  bool sellsSongs = false;  // players unlock songs by watching advertisements, also on the result screens
  bool hasNextSong = true;  // true: the next song of the list follows after a win; false: back to the menu
  bool hasGhostTap = true;  // offers the boost GhostTap after a lost song

  // For the mode's song list. `songKey` returns the key under which a song's lock and its watched advertisements are saved.
  // If `songKey` is null, the key is scorePrefix + id.
  std::string (*songKey)(const std::string& songId) = nullptr;
  std::optional<GameMode> risingMode;  // the mode with the same songs, but rising notes
  const char* playEvent = "";          // analytics event when a song starts; the song's id is appended
  const char* adEvent = "";            // analytics event for a watched advertisement; adSubject is appended
  std::string (*adSubject)(const std::string& songId) = SameId;

  static const PlayMode& Of(GameMode mode);
  static bool IsPlayedIn(std::string_view scene);  // whether any mode plays its songs in this scene
  std::string SongKey(const std::string& songId) const { return songKey ? songKey(songId) : scorePrefix + songId; }
  static std::string ProgressionName();  // the current song's name in analytics
  static std::string SameId(const std::string& songId) { return songId; }

  static constexpr int ALWAYS_OPEN = -1;
};
