#include "tuning/RemoteConfig.h"

#include <gmock/gmock.h>

#include "TestSession.h"
#include "engine/files/Preferences.h"
#include "engine/platform/PlatformServices.h"
#include "engine/scene/Scenes.h"
#include "tuning/GameConstants.h"
#include "tuning/Tuned.h"

using testing::ElementsAre;

namespace {

// Remote values that arrive when the test says so.
struct LateValues : RemoteValues {
  std::map<std::string, std::string> values;
  Callback<bool> arrived;
  void Fetch(Callback<bool> answer) override { arrived = std::move(answer); }
  const std::map<std::string, std::string>& Values() const override { return values; }
};

class RemoteConfigTest : public SessionTest {
 protected:
  // Restarts the game with these remote values. The session must be new as well, because it subscribes to them in OnWake.
  void Begin(std::map<std::string, std::string> values = {}) {
    Restart();
    auto service = std::make_unique<LateValues>();
    service->values = std::move(values);
    remote = service.get();
    game->platform.remoteValues = std::move(service);
    Build(R"({"children": [{"RemoteConfig": {}}, {"LevelController": {"songData": "SongData"}}]})");
  }
  void Arrive() {
    remote->arrived(true);
    Frames(1);
  }

  LateValues* remote = nullptr;
};

TEST_F(RemoteConfigTest, ReceivedValuesAlsoApplyAfterRestart) {
  Begin({{"MAXHEL", "50"}, {"COUNTRYNCA", "CN,FR"}, {"SDWEEKSRT", "21"}, {"DGDMODE", "2"}, {"NTPGCSADS", "2147483647"}});
  int count = 0;
  RemoteConfig::ins->onRemoteConfigLoad.Add(RemoteConfig::ins.get(), [&] { ++count; });
  Frames(3);
  EXPECT_EQ(GameConstants::DEFAULT_MAX_HEALTH, 30);
  EXPECT_FALSE(game->preferences.Has("MAXHEL"));
  Arrive();
  Frames(3);
  EXPECT_EQ(count, 1);
  EXPECT_TRUE(RemoteConfig::ins->isLoad);
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(GameConstants::DEFAULT_MAX_HEALTH, 50);
    EXPECT_EQ(GameConstants::NOTICE_COUNTRIES, "CN,FR");
    EXPECT_EQ(GameConstants::MIN_SONGS_BEFORE_ADS, 2'147'483'647) << "so there are no advertisements between songs";
    EXPECT_EQ(GameConstants::MAX_REVIVALS, 2);
    EXPECT_EQ(Names(Session().listSong), "c0 d0 a1 b1 e2");
    EXPECT_EQ(Session().gameDifficultMode, Difficulty::hard);
    Begin();  // without a connection
  }
  EXPECT_FALSE(game->preferences.Has("NUMREVIVAL"))
      << "defaults are not saved, because another version of the game can change them";
  Arrive();  // the server answers, but has no values any more
  EXPECT_FALSE(game->preferences.Has("CSDISU")) << "defaults of texts are not saved either";
  Begin();
  EXPECT_EQ(GameConstants::DEFAULT_MAX_HEALTH, 30);
  EXPECT_EQ(GameConstants::NOTICE_COUNTRIES, "CN,FR");
}

TEST_F(RemoteConfigTest, NewWeekOrderWaitsUntilSongIsOver) {
  WriteContent("scenes/Game.json", "{}");
  WriteContent("scenes/Home.json", "{}");
  const auto go = [&](const char* scene) {
    game->scenes.Load(scene);
    Frames(2);
    Session().OnSceneBegun();
  };
  for (const bool isChosenOnly : {false, true}) {  // true: the song is chosen, but its scene hasn't begun
    game->preferences.DeleteAll();
    Begin({{"SDWEEKSRT", "3"}});
    isChosenOnly ? Session().StartGame(GameMode::FreePlay, "c", false) : go("Game");
    Arrive();
    EXPECT_EQ(Names(Session().listSong), "a0 b0 c1 d1 e2");
    go("Home");
    EXPECT_EQ(Names(Session().listSong), "e0 a1 b1 c2 d2");
  }
}

TEST_F(RemoteConfigTest, NewWeekOrderDoesNotChangeOpenMenu) {
  for (const char* scene : {"Home", "ModeSelect2", "LevelSelect2"})
    WriteContent(std::string("scenes/") + scene + ".json", R"({"SceneController": {}})");
  const struct {
    const char *scene, *songs;
  } CASES[] = {{"Home", "e0 a1 b1 c2 d2"}, {"ModeSelect2", "a0 b0 c1 d1 e2"}};
  for (const auto& open : CASES) {
    game->preferences.DeleteAll();
    Begin({{"SDWEEKSRT", "3"}, {"DGDMODE", "2"}});
    game->scenes.Load(open.scene);
    Frames(2);
    Session().ChangeLevelId("c");
    Arrive();
    EXPECT_EQ(Names(Session().listSong), open.songs);
    EXPECT_EQ(Session().gameDifficultMode, Difficulty::hard);
    Session().gameDifficultMode = Difficulty::easy;  // chosen by the player, before leaving the menu
    game->scenes.Load("LevelSelect2");
    Frames(2);
    EXPECT_EQ(Names(Session().listSong), "e0 a1 b1 c2 d2");
    EXPECT_EQ(Name(Session().GetCurrentSong()), "c");
    EXPECT_EQ(Session().gameDifficultMode, Difficulty::easy);
  }
}

TEST_F(RemoteConfigTest, InvalidRemoteValuesAreIgnored) {
  const struct {
    const char *key, *text;
    float value;
  } CASES[] = {{"MAXHEL", " 12 ", 12}, {"MAXHEL", "-5", -5}, {"MAXHEL", "12abc", 1},       {"MAXHEL", "2.0", 1},
               {"MAXHEL", "1e3", 1},   {"MAXHEL", "", 1},    {"MAXHEL", "99999999999", 1}, {"DTCDEF", "0.5", 0.5},
               {"DTCDEF", "0,5", 1},   {"DTCDEF", "nan", 1}, {"DTCDEF", "inf", 1}};
  for (const auto& [key, text, value] : CASES) {
    Begin({{key, text}});
    Arrive();
    const bool isInt = std::string(key) == "MAXHEL";
    EXPECT_FLOAT_EQ(isInt ? static_cast<float>(RemoteConfig::GetRemoteInt(key, 1)) : RemoteConfig::GetRemoteFloat(key, 1),
                    value)
        << text;
  }
  const std::pair<const char*, Color> COLORS[] = {{"#FF000080", {1, 0, 0, 128 / 255.0f}},
                                                  {"#0F0", {0, 1, 0, 1}},
                                                  {"#0F08", {0, 1, 0, 136 / 255.0f}},
                                                  {"#0000FF", {0, 0, 1, 1}},
                                                  {"FF0000", Color::BLACK},
                                                  {"#12", Color::BLACK},
                                                  {"red", Color::BLACK}};
  for (const auto& [text, color] : COLORS) {
    Begin({{"maColor", text}});
    Arrive();
    EXPECT_EQ(RemoteConfig::GetRemoteColor("maColor", Color::BLACK), color) << text;
  }
  Begin({{"DBSPEED", "0"},
         {"DBSIZE", "-1"},
         {"DGDMODE", "3"},
         {"TIMEWLAOA", "2147483647"},
         {"CTSBTCHPL", "0"},
         {"UNLOCKCID", ""}});
  Arrive();
  EXPECT_EQ(GameConstants::APP_OPEN_AD_WAIT_SECONDS, 5);
  EXPECT_EQ(GameConstants::CUSTOM_SONG_BEATS_PER_SIDE, 16);
  EXPECT_THAT((std::vector{GameConstants::BASE_BOX_SPEED, GameConstants::BASE_BOX_SIZE}), ElementsAre(6.25f, 1.6f));
  EXPECT_EQ(GameConstants::DEFAULT_DIFFICULTY, 1);
  EXPECT_EQ(GameConstants::DEFAULT_UNLOCKED_CHARACTERS, "otter,gull,crab") << "an empty list would leave no characters";
}

// The server stores the values under these keys, so no key may ever change.
TEST_F(RemoteConfigTest, TunedValuesKeepTheirUniqueKeys) {
  std::set<std::string> keys;
  for (const Tuned& tuned : Tuned::All()) {
    EXPECT_LE(tuned.remoteKey.size(), 12u);
    keys.insert(tuned.remoteKey);
  }
  const std::set<std::string> KNOWN = {
      "maColor",     "NATUSONG",    "NSTUSONG",    "NTPGCSADS", "TBTAVIDEO", "TBTAVIDEO2", "TPGSCSA",    "MAXHEL",
      "MAXHLNC",     "HINSAM",      "HDCSAM",      "ISOPNINTU", "ISSHADSPU", "ISSHOWCHAR", "ISBINGAME",  "ISUSEBSER",
      "NUMBCFCHAR",  "MAXWSIGAME",  "ISSHCHSELEC", "ISCLLAPI",  "SDWEEKSRT", "CTSBTCHPL",  "NUMLVSBING", "NUMREVIVAL",
      "REPLDLGTYPE", "ISGBANNERFU", "DGDMODE",     "DBSPEED",   "DBSIZE",    "DTPMUSIC",   "DTCDEF",     "MINTCF",
      "MINDCF",      "OBOXT",       "LINEPOSY",    "PLINEPOSY", "MINTSOAMN", "MAXMTTAREA", "TIMEPGFR",   "TIMEPSFR",
      "TIMEUDAR",    "TIMEMRBAR",   "COUNTRYNCA",  "TBNAAAOA",  "TIMEWLAOA", "TIMEB2NCI",  "CUSWPSM",    "UNAB",
      "TFDBSPEED",   "TFLINEPY",    "TFMINTCF",    "TFMINDCF",  "TFMUW",     "NUMUW",      "CHMUW",      "IGTSGIFT",
      "NTSAOD",      "THMUW",       "SGMUW",       "OMNIW",     "UNLOCKCID", "CTMUW",      "CSDISU",     "CSFBU",
      "CSTTU",       "CSYTU"};
  EXPECT_EQ(keys, KNOWN);
  EXPECT_EQ(Tuned::All().size(), KNOWN.size());
}

}  // namespace
