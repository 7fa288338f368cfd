#pragma once

#include <optional>
#include <string>

#include "core/GameMode.h"
#include "state/PlayResult.h"
#include "tuning/GameConstants.h"

// The table of modes: all that sets one way to play apart from the others and is no code. Whoever asks which mode it is
// should find the answer here as a column. Numbers are references: those in tuning/Tuned.inc may change during the run.
struct PlayMode {
  enum class Publish { NEVER, AT_ONCE, AFTER_AD };
  enum class Catalogue { SONGS, EVENT, CHARACTER_TEST };

  const char* scene;             // its songs are played here
  const char* home;              // where the way home leads from its songs; nothing: to the screen of the event
  const char* stage = nullptr;   // of the maps: it takes the place of the song's, whose music and singers it gets
  const char* scorePrefix = "";  // begins the keys of its own records: `eventId` holds it until the way home

  // Its button opens once this week of the story is cleared, and until then says what waits behind the lock
  const int& unlockWeek = ALWAYS_OPEN;
  const char* promise = "";

  // Which songs there are to choose from
  Catalogue catalogue = Catalogue::SONGS;
  const char* chartFolder = "Level/";  // of the resources
  bool isStory = false;                // week after week, without songs for free play only
  bool isNoteUpOnly = false;           // those that allow rising notes
  bool setsDifficulty = false;         // for each of them; the player's own choice comes back after the mode

  // How fast notes come, and where they are judged: world units. A duel has one line above, and one as far below
  const float& boxSpeed = GameConstants::BASE_BOX_SPEED;
  const float& lineY = GameConstants::TAP_LINE_Y;
  const float& upperLineY = GameConstants::PERFECT_LINE_Y;

  // The view stays with a singer for so many seconds at least. If the other one's next note is further off than so many
  // world units, it turns there at once
  const float& leastFocusTime = GameConstants::MIN_TIME_CHANGE_FOCUS;
  const float& leastFocusDistance = GameConstants::MIN_DISTANCE_CHANGE_FOCUS;

  // What becomes of a play
  Publish publish = Publish::AT_ONCE;                          // the record of a won song, for stamps and the sea chart
  PlayResultGameMode countsAs = PlayResultGameMode::FreePlay;  // in that record
  const char* progression = "song_index_";
  bool sellsSongs = false;  // for advertisements, also on the result screens
  bool goesOn = true;       // from a won song to the next one of the list, and else home
  bool hasGhostTap = true;  // among the help that is offered after losing

  // In its song list
  std::string (*songKey)(const std::string& songId) = nullptr;  // its own lock and price stand under this; else under
                                                                // `scorePrefix` and the song
  std::optional<GameMode> rising;  // what a song is played in when its row asks for rising notes
  const char* playEvent = "";      // reported with the song
  const char* adEvent = "";        // and with whom the advertisement was for
  std::string (*adSubject)(const std::string& songId) = Plain;

  static const PlayMode& Of(GameMode mode);
  static bool IsPlayedIn(std::string_view scene);  // whichever of them
  std::string SongKey(const std::string& songId) const { return songKey ? songKey(songId) : scorePrefix + songId; }
  static std::string ProgressionName();  // what the song that is played is called in reports
  static std::string Plain(const std::string& songId) { return songId; }

  static constexpr int ALWAYS_OPEN = -1;
};
