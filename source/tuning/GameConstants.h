#pragma once

#include <string>
#include <variant>
#include <vector>

#include "engine/base/Color.h"

// Every number, text and colour that the game is tuned with. Code reads them as plain values at the moment of use, for
// those marked TUNED may be changed from afar while the game runs: each has its default, its remote key and, for numbers,
// the least and the most that is taken from there in its line here, and nowhere else. A switch is on above 0.
class GameConstants {
 public:
  template <class V>
  struct Place {
    V* value;
    V original;     // what stands below
    V least, most;  // of what is taken from afar: nobody there shall be able to stop the game
  };
  struct Tuned {
    std::string name;
    std::string remoteKey;
    std::variant<Place<int>, Place<float>, Place<std::string>, Place<Color>> place;
  };
  static std::vector<Tuned>& AllTuned();
  static void SetDefaults();

 private:
  template <class V>
  static V Remember(V& value, const char* name, V original, const char* remoteKey, V least, V most) {
    AllTuned().push_back({name, remoteKey, Place<V>{&value, original, least, most}});
    return original;
  }
  template <class V>
    requires(!std::is_arithmetic_v<V>)
  static V Remember(V& value, const char* name, V original, const char* remoteKey) {
    return Remember<V>(value, name, original, remoteKey, {}, {});
  }
  static constexpr int MANY = 1'000'000;  // more than any player will see, and far from where sums overflow

 public:
#define TUNED(TYPE, NAME, ...) static inline TYPE NAME = Remember<TYPE>(NAME, #NAME, __VA_ARGS__)

  // Time: seconds
  TUNED(float, MUSIC_PLAY_DELAY, 0.05f, "DTPMUSIC", -1, 1);  // these two make up for the delay of the sound
  TUNED(float, DEFAULT_TIME_OFFSET, 0.175f, "DTCDEF", -1, 1);
  TUNED(float, MIN_TIME_BETWEEN_LANE_NOTES, 0.01f, "TIMEB2NCI", 0, 1);  // nearer to the one before it, a note is left out
  TUNED(float, MIN_TIME_SHOW_OPPONENT_NOTE, 0.5f, "MINTSOAMN", 0, 60);  // since the singing side changed
  TUNED(int, SHOW_OPPONENT_NOTES_IN_TUTORIAL, 1, "ISOPNINTU", -MANY, MANY);  // while nobody is taught

  // Notes and lines: world units
  TUNED(float, BASE_BOX_SPEED, 6.25f, "DBSPEED", 0.5f, 100);  // a second
  TUNED(float, DUEL_BASE_BOX_SPEED, 5, "TFDBSPEED", 0.5f, 100);
  TUNED(float, MAX_SPEED_RATE, 2, "MAXMTTAREA", 0.1f, 10);   // fast notes widen what counts as a touch, up to this
  TUNED(float, BASE_BOX_SIZE, 1.6f, "DBSIZE", 0.1f, 10);     // the height of a note, and the unit of long ones
  TUNED(float, TOUCH_LINE_TOLERANCE, 1.5f, "OBOXT", 0, 10);  // a note this near to the line is on it
  TUNED(float, TAP_LINE_Y, -2.9f, "LINEPOSY", -10, 10);
  TUNED(float, PERFECT_LINE_Y, -0.9f, "PLINEPOSY", -10, 10);  // where notes burst that rise: just below the stage
  TUNED(float, DUEL_LINE_Y, 4.2f, "TFLINEPY", -10, 10);      // one line above, one as far below
  static constexpr float SHOOTING_TAP_LINE_Y = -2.2f;
  static constexpr float MAX_CAMERA_ASPECT = 0.6f;
  static constexpr int DEFAULT_NOTE_DIRECTION = 0;             // a NoteDirection
  TUNED(int, CHARACTER_TEST_PITCH_STEP, 6, "OMNIW", -24, 24);  // semitones for each lane beside the right one
  TUNED(int, CUSTOM_SONG_BEATS_PER_SIDE, 16, "CTSBTCHPL", 1, MANY);

  // Health, boosts, revivals
  TUNED(int, DEFAULT_MAX_HEALTH, 30, "MAXHEL", 1, MANY);
  TUNED(int, HEALTH_INCREASE_FACTOR, 1, "HINSAM", 0, 1000);
  TUNED(int, HEALTH_DECREASE_FACTOR, 2, "HDCSAM", 0, 1000);
  TUNED(int, MAX_LONG_NOTE_HEALTH_UNITS, 3, "MAXHLNC", 1, 1000);  // a long note counts as several, up to this
  static constexpr float HEALTH_BOOST_FACTOR = 2;
  static constexpr float SPEED_DOWN_FACTOR = 0.8f;
  static constexpr float SPEED_UP_FACTOR = 2;
  TUNED(int, MAX_REVIVALS, 2, "NUMREVIVAL", 0, MANY);             // in one song
  TUNED(int, REPLAY_DIALOG_TYPE, 1, "REPLDLGTYPE", -MANY, MANY);  // 0: may offer a revival for another kind of advertisement
  TUNED(int, FREE_REVIVAL_LAUNCHES, 3, "TIMEPGFR", 0, MANY);      // up to this launch of the game the first revival is free
  TUNED(int, FREE_REVIVAL_SECONDS, 10, "TIMEPSFR", 0, MANY);      // a song lost as early as this revives for nothing
  TUNED(float, REVIVE_UNDYING_TIME, 3, "TIMEUDAR", 0, 60);
  TUNED(float, REVIVE_REWIND_TIME, 2, "TIMEMRBAR", 0, 60);

  // Stars of a chart, and the duel's score
  static constexpr int DEFAULT_SCORE_STAR_1 = 10, DEFAULT_SCORE_STAR_2 = 20, DEFAULT_SCORE_STAR_3 = 1000;
  static constexpr float STAR_NOTES_FACTOR_1 = 0.25f, STAR_NOTES_FACTOR_2 = 0.5f, STAR_NOTES_FACTOR_3 = 1;
  static constexpr int DUEL_NOTE_SCORE_TOTAL = 200;
  static constexpr int DUEL_BALANCE_BASE = 50;

  // The camera turns from one singer to the other
  TUNED(float, MIN_TIME_CHANGE_FOCUS, 1, "MINTCF", 0, 1000);      // never sooner than this many seconds after the last time
  TUNED(float, MIN_DISTANCE_CHANGE_FOCUS, 1, "MINDCF", 0, 1000);  // ahead of time when the next note there is this far away
  TUNED(float, DUEL_MIN_TIME_CHANGE_FOCUS, 0.5f, "TFMINTCF", 0, 1000);
  TUNED(float, DUEL_MIN_DISTANCE_CHANGE_FOCUS, 0.5f, "TFMINDCF", 0, 1000);
  TUNED(int, FOCUS_CHANGE_BEATS, 4, "NUMBCFCHAR", 1, 1000);  // by itself after so many beats

  // Story weeks, and which of them opens a mode
  TUNED(int, STORY_WEEK_ORDER, 123456789, "SDWEEKSRT", 0, 987654321);  // its digits are the weeks, counted from 1
  TUNED(int, MAX_WEEK_IN_GAME, 100000, "MAXWSIGAME", 0, MANY);
  TUNED(int, DEFAULT_DIFFICULTY, 1, "DGDMODE", 0, 2);  // a Difficulty
  TUNED(int, FIRST_LAUNCH_STRAIGHT_TO_GAME, 1, "IGTSGIFT", -MANY, MANY);
  TUNED(int, CHALLENGE_MODE_UNLOCK_WEEK, 0, "CHMUW", -1, MANY);
  TUNED(int, NOTE_UP_MODE_UNLOCK_WEEK, 3, "NUMUW", -1, MANY);
  TUNED(int, TWO_BOPPEL_MODE_UNLOCK_WEEK, 5, "TFMUW", -1, MANY);
  TUNED(int, SKIPBALL_MODE_UNLOCK_WEEK, 7, "THMUW", -1, MANY);
  TUNED(int, SHOOTING_MODE_UNLOCK_WEEK, 9, "SGMUW", -1, MANY);
  TUNED(int, CHARACTER_TEST_MODE_UNLOCK_WEEK, -1, "CTMUW", -1, MANY);

  // The price of a song: the first row whose number is above that of the songs unlocked so far
  struct Price {
    int below;
    int price;
  };
  static constexpr Price ADS_TO_UNLOCK_TABLE[] = {{1, 1}, {1, 2}, {99999, 3}};
  static constexpr Price STARS_TO_UNLOCK_TABLE[] = {{1, 1}, {99999, 3}};
  TUNED(int, DEFAULT_ADS_TO_UNLOCK, 3, "NATUSONG", 0, 1000);
  TUNED(int, DEFAULT_STARS_TO_UNLOCK, 3, "NSTUSONG", 0, 1000);
  TUNED(int, UNLOCK_SONG_IN_STORY, 0, "CUSWPSM", -MANY, MANY);  // above 0: songs reached in a story are unlocked
  static constexpr int MAX_LAST_UNLOCKED_SONGS = 2;
  TUNED(std::string, DEFAULT_UNLOCKED_CHARACTERS, "otter,gull,crab", "UNLOCKCID");
  static constexpr const char* DEFAULT_GUN_ID = "gun-1";

  // Advertisements
  TUNED(int, MIN_SONGS_BEFORE_ADS, 0, "NTPGCSADS", 0, MANY);
  TUNED(int, MIN_SECONDS_BETWEEN_ADS, 5, "TBTAVIDEO", 0, MANY);
  TUNED(int, MIN_SECONDS_BETWEEN_ADS_2, 60, "TBTAVIDEO2", 0, MANY);  // at the start of a song
  TUNED(int, MIN_LAUNCHES_FOR_START_AD, 2, "TPGSCSA", 0, MANY);
  TUNED(int, MIN_SECONDS_BEFORE_APP_OPEN_AD, 10, "TBNAAAOA", 0, MANY);
  TUNED(int, APP_OPEN_AD_WAIT_SECONDS, 5, "TIMEWLAOA", 0, 10);
  TUNED(int, MAX_APP_OPEN_ADS, 9999, "NTSAOD", 0, MANY);
  TUNED(int, KEEP_BANNER_IN_GAME, 0, "ISBINGAME", -MANY, MANY);
  TUNED(int, SONGS_BEFORE_GAME_BANNER, 20, "NUMLVSBING", 0, MANY);  // from so many songs on the banner stays
  TUNED(int, SHOW_PROMOTION_BANNERS, 1, "ISSHADSPU", -MANY, MANY);
  TUNED(int, USE_CONFIG_BANNERS, 0, "UNAB", -MANY, MANY);
  TUNED(int, FETCH_CONFIG_BANNERS, 0, "ISGBANNERFU", -MANY, MANY);

  // Screens and services
  TUNED(Color, MAIN_COLOR, (Color{160 / 255.0f, 221 / 255.0f, 1, 1}), "maColor");  // of the chosen tab
  TUNED(int, SHOW_CHARACTERS, 1, "ISSHOWCHAR", -MANY, MANY);
  TUNED(int, SHOW_CHARACTER_SELECT, 1, "ISSHCHSELEC", -MANY, MANY);
  TUNED(int, ONLINE_SERVICES_ENABLED, 0, "ISCLLAPI", -MANY, MANY);
  TUNED(int, USE_BACKUP_SERVER, 0, "ISUSEBSER", -MANY, MANY);
  static constexpr int CHECK_NETWORK_BEFORE_PLAY = 0;
  TUNED(std::string, NOTICE_COUNTRIES, "CN", "COUNTRYNCA");
  TUNED(std::string, CHAT_INVITE_URL, "https://zarbo.example/chat", "CSDISU");
  TUNED(std::string, SOCIAL_PAGE_URL, "https://zarbo.example/friends", "CSFBU");
  TUNED(std::string, SHORT_VIDEO_PAGE_URL, "", "CSTTU");
  TUNED(std::string, VIDEO_CHANNEL_URL, "https://zarbo.example/videos", "CSYTU");
  static constexpr const char* STORE_URL = "https://zarbo.example/store/apps/details?id=example.zarbo";
  static constexpr const char* GAME_VERSION = "3.3.0";
  static constexpr int DEFAULT_DATA_VERSION = 5;
  static constexpr int DEFAULT_CLIENT_SONG_COUNT = 40;
  static constexpr const char* DEFAULT_LAST_SONG_ID = "";
  static constexpr bool ARE_ADS_TESTS = false;  // the second network sends examples that nobody pays for
  static inline bool IS_TEST_MODE = false;      // for developers: advertisements count at once, and the like

#undef TUNED
};
