#include "state/PlayerStats.h"

#include "engine/Engine.h"
#include "engine/files/Preferences.h"
#include "state/Saved.h"
#include "tuning/GameConstants.h"

static constexpr const char *LAUNCHES = "number_time_play_game", *SONGS = "number_time_play_song", *GUN = "current_gun_id";
static const std::string CHARACTER = "unlock_char_";

int PlayerStats::GetNumberTimePlayGame() { return Saved::Int(LAUNCHES); }
void PlayerStats::SetNumberTimePlayGame(int count) { Saved::Write(LAUNCHES, count); }
int PlayerStats::GetNumberTimePlaySong() { return Saved::Int(SONGS); }
void PlayerStats::SetNumberTimePlaySong(int count) { Saved::Write(SONGS, count); }

bool PlayerStats::IsCharacterUnlocked(const std::string& characterId) { return Saved::Int(CHARACTER + characterId) > 0; }
void PlayerStats::SetCharacterUnlocked(const std::string& characterId, int value) {
  Saved::Write(CHARACTER + characterId, value);
}

int PlayerStats::GetPlayerExp() { return Saved::Int("player_exp"); }

std::string PlayerStats::GetCurrentGunId() { return Saved::Text(GUN, GameConstants::DEFAULT_GUN_ID); }
void PlayerStats::SetCurrentGunId(const std::string& gunId) { engine->preferences.SetText(GUN, gunId); }
