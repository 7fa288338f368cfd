// Checks the keys under which the game saves its values. If a later version used other keys, players would lose progress.
#include "TestSession.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "state/PlayerStats.h"
#include "state/stores/LocalRepositories.h"

namespace {

class SavedKeysTest : public SessionTest {};

TEST_F(SavedKeysTest, ValuesAreSavedUnderTheirKeys) {
  LocalRepositories& stores = LocalRepositories::Instance();
  Song song("s", "", "", "", false, false, true, true);
  EventData event;
  event.eventId = "festival";
  event.listEventReward = {{3, EventRewardType::MyCharacter, "r"},
                           {3, EventRewardType::GirlFriend, "r"},
                           {3, EventRewardType::OpponentCharacter, "r"},
                           {3, EventRewardType::ArrowTheme, "r"},
                           {4, EventRewardType::ArrowTheme, "other"}};
  const struct {
    std::function<void()> write;
    std::map<std::string, std::string> entries;  // the saved keys and their values; numbers are written as text
  } CASES[] = {
      {[] { GameStatic::UnlockSong("s"); },
       {{"unlock_song_s", "1"}, {"last_songs_unlock", "s"}, {"total_number_song_unlock", "1"}}},
      {[] { GameStatic::setNumberAdsOfSong("s", 2); }, {{"ads_song_s", "2"}}},
      {[] { GameStatic::saveHighScore("s", 900); }, {{"high_score_s", "900"}}},
      {[] { GameStatic::setFavoriteSong("s", true); }, {{"favorite_song_s", "1"}}},
      {[] { GameStatic::setSongInfo("s", "{}"); }, {{"song_info_s", "{}"}}},
      {[&] { song.UnlockNoteUp(); }, {{"unlock-note_up-s", "1"}}},
      {[&] { song.UnlockChar2(); }, {{"IsUnlockChar2s", "1"}}},
      {[] { PlayerStats::IncreaseNumberTimePlayGame(); }, {{"number_time_play_game", "1"}}},
      {[] { PlayerStats::IncreaseNumberTimePlaySong(); }, {{"number_time_play_song", "1"}}},
      {[] { PlayerStats::SetCharacterUnlocked("crab", 1); }, {{"unlock_char_crab", "1"}}},
      {[] { PlayerStats::SetCurrentGunId("gun-2"); }, {{"current_gun_id", "gun-2"}}},
      {[&] { event.ClaimWeekRewards(3); },
       {{"festival_reward_3", "1"},
        {"UnlockCharacterr", "1"},
        {"GF-UnlockCharacterr", "1"},
        {"OP-UnlockCharacterr", "1"},
        {"NOTE-UnlockCharacterr", "1"}}},
      {[&] { stores.GetCharacterChoiceStore().SetCurrentWeekUnlock(4); }, {{"current-week-unlock", "4"}}},
      {[&] { stores.GetCharacterChoiceStore().SetNoteUpCurrentWeekUnlock(2); }, {{"current-week-unlock_", "2"}}},
      {[&] { stores.GetAchievementStore().SetCollected("a"); }, {{"AchievementStorage_Collected_a", "1"}}},
      {[&] { stores.GetAchievementStore().IncreaseCount("a"); }, {{"AchievementCounterKey_a", "1"}}},
      {[&] { stores.GetAchievementStore().SaveNoMissedStoryModeSong(2, "s"); }, {{"NoMissedSongsInWeekKey_2", "s"}}},
      {[&] { stores.GetAchievementStore().SetHatWet(true); }, {{"AchievementStorage_HatIsWet", "1"}}},
      {[&] { stores.GetChallengeStore().SetGotOver("c", "g"); }, {{"ChallengeStorage_GetOver_c_g", "1"}}},
      {[&] { stores.GetChallengeStore().SetGotOverByAds("c", "g"); }, {{"ChallengeStorage_GetOverByAds_c_g", "1"}}},
      {[&] { stores.GetChallengeStore().SetBoatPlace("c"); }, {{"ChallengeStorage_Place", "c"}}},
      {[&] { stores.GetBannerStore().SetClicked("b"); }, {{"BannerClickedKey_b", "1"}}},
      {[&] { stores.GetGameIntroStore().SetIntroShown({"http://x/"}); }, {{"gameintro-http://x/", "1"}}},
      {[&] {
         CloudAdsBannerCollection banners;
         banners.banners = {{.id = "b", .gamePackageIds = {"p"}}};
         banners.bannerOrders = {"b"};
         banners.savedDate = "12/25/2026 19:05";
         stores.GetBannerStore().SaveBanners(banners);
       },
       {{"AdsBannersCacheKey",
         R"({"banners":[{"id":"b","adsId":"","text":"","url":"","bgUrl":"","imageUrl":"","gamePackageIds":["p"]}],)"
         R"("bannerOrders":["b"],"savedDate":"12/25/2026 19:05"})"}}},
      // Values that only older versions of the game saved
      {[] {
         GameStatic::setSingerName("s", "GULL");
         GameStatic::setSongName("s", "Tide");
         GameStatic::setupStatusListSong(1);
         GameStatic::SetSongDataVersion(2);
         GameStatic::setListSongVersion(3);
         GameStatic::setNumberSongClient(4);
         GameStatic::setLastSongID("s");
       },
       {{"singer_name_s", "GULL"},
        {"song_name_s", "Tide"},
        {"setup_song_data_version", "1"},
        {"song_data_version", "2"},
        {"list_song_version", "3"},
        {"number_song_client", "4"},
        {"last_song_id", "s"}}},
      {[] {
         GameStatic::addSongExtra("s");
         GameStatic::addSongExtra("t");
         GameStatic::setListNewSong("s");
         GameStatic::saveHighScoreStar("s", 5);
       },
       {{"list_song_extra_id", "s,t"},
        {"recent_add_new_songs", "1"},
        {"list_new_song_id", "s"},
        {"high_score_star_s", "3"}}},
      {[] {
         GameStatic::addPlayerCoin(5);
         GameStatic::setInitPlayerCoinStatus(1);
         GameStatic::addDiamond(6);
         GameStatic::saveHighNumber(7);
         GameStatic::unLockBall(8);
         GameStatic::saveBallSelected(8);
         GameStatic::logBuyCoin("p", 1, 2, "t");
       },
       {{"player_coin", "5"},
        {"init_player_coin_status", "1"},
        {"num_diamond", "6"},
        {"high_number", "7"},
        {"unlock_ball_8", "1"},
        {"ball_id", "8"},
        {"log_buy_coin_data", R"([{"pack_id":"p","coin_add":1,"player_coin":2,"transaction_id":"t"}])"}}},
      {[] {
         GameStatic::setTutorial(1);
         GameStatic::saveSoundSetting(0);
         GameStatic::saveMusicSetting(0);
         GameStatic::setBannedStatus(1);
         GameStatic::setRemoveAdsFlag(1);
         GameStatic::setClickAdsID(9, 1);
         GameStatic::SetGameConfig("c");
         GameStatic::saveGameData("d");
         GameStatic::setOneSignalPlayerID("o");
       },
       {{"tutorial", "1"},
        {"sound", "0"},
        {"music", "0"},
        {"is_banned", "1"},
        {"remove_ads", "1"},
        {"click_ads_9", "1"},
        {"game_config", "c"},
        {"game_data", "d"},
        {"one_signal_player_id", "o"}}},
  };
  for (const auto& [write, entries] : CASES) {
    game->preferences.DeleteAll();
    write();
    game->preferences.Save();
    std::map<std::string, std::string> saved;
    const Json file = Json::Parse(game->files.Read("preferences.json").value());
    for (const auto& [key, value] : file.All()) saved[key] = value.AsText();
    EXPECT_EQ(saved, entries);
  }
}

// CharacterChoiceStore reads the keys that other code writes when a player chooses a singer, a stage or a note skin.
TEST_F(SavedKeysTest, CharacterChoiceStoreReadsThePlayersChoices) {
  const CharacterChoiceStore& store = LocalRepositories::Instance().GetCharacterChoiceStore();
  const struct {
    std::string (CharacterChoiceStore::*read)() const;
    const char *key, *byDefault;
  } CASES[] = {{&CharacterChoiceStore::InUseCharacter, "InUseCharacter", "default-bf"},
               {&CharacterChoiceStore::OpInUseCharacter, "OP-InUseCharacter", "default-op"},
               {&CharacterChoiceStore::GfInUseCharacter, "GF-InUseCharacter", "default-gf"},
               {&CharacterChoiceStore::MapInUseCharacter, "MAP-InUseCharacter", "default-map"},
               {&CharacterChoiceStore::NoteInUseCharacter, "NOTE-InUseCharacter", "default-note"}};
  for (const auto& [read, key, byDefault] : CASES) {
    EXPECT_EQ((store.*read)(), byDefault);
    game->preferences.SetText(key, "mine");
    EXPECT_EQ((store.*read)(), "mine");
  }
}

}  // namespace
