#pragma once

#include <string>

#include "engine/base/Color.h"

// Numbers, texts and colours that tune the game. Those in Tuned.inc can be changed by remote values while the game runs, so
// don't keep copies of them. Constants that only one file needs are defined in that file.
class GameConstants {
 public:
#define TUNED(TYPE, NAME, ...) static TYPE NAME;
#include "tuning/Tuned.inc"
#undef TUNED

  // Notes, hit lines and the view. Heights are in world units.
  static constexpr float SHOOTING_TAP_LINE_Y = -2.2f;
  static constexpr float MAX_CAMERA_ASPECT = 0.6f;
  static constexpr int DEFAULT_NOTE_DIRECTION = 0;  // a NoteDirection

  // Health, boosts, revivals
  static constexpr float HEALTH_BOOST_FACTOR = 2;
  static constexpr float SPEED_DOWN_FACTOR = 0.8f;
  static constexpr float SPEED_UP_FACTOR = 2;

  // Scores for one, two and three stars, for charts that don't set their own
  static constexpr int DEFAULT_SCORE_STAR_1 = 10, DEFAULT_SCORE_STAR_2 = 20, DEFAULT_SCORE_STAR_3 = 1000;
  // Number of notes for one, two and three stars, as fractions of all notes in the chart
  static constexpr float STAR_NOTES_FACTOR_1 = 0.25f, STAR_NOTES_FACTOR_2 = 0.5f, STAR_NOTES_FACTOR_3 = 1;
  static constexpr int DUEL_NOTE_SCORE_TOTAL = 200;  // score for hitting all notes, without the bonus for precise hits
  static constexpr int DUEL_BALANCE_BASE = 50;       // lead that fills the health bar, without the bonus for precise hits

  // A row of a price table: the price of the next song while fewer than `below` songs are unlocked. The first row that fits
  // is used.
  struct Price {
    int below;
    int price;
  };
  static constexpr Price ADS_TO_UNLOCK_TABLE[] = {{1, 1}, {1, 2}, {99999, 3}};
  static constexpr Price STARS_TO_UNLOCK_TABLE[] = {{1, 1}, {99999, 3}};
  static constexpr int MAX_LAST_UNLOCKED_SONGS = 2;
  static constexpr const char* DEFAULT_GUN_ID = "gun-1";

  static constexpr int CHECK_NETWORK_BEFORE_PLAY = 0;  // 1: songs need a network to start
  static constexpr const char* STORE_URL = "https://zarbo.example/store/apps/details?id=example.zarbo";
  static constexpr const char* GAME_VERSION = "3.3.0";
  static constexpr int DEFAULT_DATA_VERSION = 5;
  static constexpr int DEFAULT_CLIENT_SONG_COUNT = 40;
  static constexpr const char* DEFAULT_LAST_SONG_ID = "";
  static constexpr bool ARE_ADS_TESTS = false;  // true: the second advertising network sends test advertisements
  static inline bool IS_TEST_MODE = false;      // true: aids for developers, such as unlocking songs without advertisements

  static void SetDefaults();
};
