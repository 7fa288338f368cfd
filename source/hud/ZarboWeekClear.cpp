#include "hud/ZarboWeekClear.h"

#include "core/StringUtils.h"
#include "engine/Engine.h"
#include "engine/base/Locale.h"
#include "engine/files/Resources.h"
#include "engine/ui/RichText.h"
#include "hud/CurtainCall.h"
#include "state/LevelController.h"
#include "ui/PictureNumber.h"

Routine ZarboWeekClear::UpdateInfo() {
  const LevelController& session = *LevelController::ins;
  const SongPtr song = session.GetCurrentSong();
  txtHeading->text = EscapeTags(Locale::Upper(song->singer)) + " · " + Locale::Upper(EnumToName(session.gameDifficultMode));
  curtainCall->Begin(100, *song);
  score->CountUpTo(session.weekScore, COUNT_SECONDS);
  co_await Seconds(COUNT_SECONDS);
  ShowHighScore(session.weekScore, session.GetWeekRecordKey(session.currentWeek));
  co_await Seconds(0.5);

  const SongPtr next = session.GetNextSong();
  const bool isWeekOpened = session.CanUnlockNextWeek();
  gStoryOver->SetActive(!next && !session.isTryWeek);
  gTrialOver->SetActive(session.isTryWeek);
  if (isWeekOpened) ShowWeekSummary(session.GetWeekSong(next->week));
  ShowPostcard(isWeekOpened ? *next : *song);
  co_await Seconds(0.5);
}

void ZarboWeekClear::ShowWeekSummary(const Songs& songs) {
  PlayLineSound();
  std::vector<std::string> names;
  for (const SongPtr& song : songs) names.push_back(EscapeTags(song->songName));
  txtResult2->text =
      "<color=#FBEF73>" + EscapeTags(Locale::Upper(songs.front()->singer)) + "</color>\n" + StringUtils::Join(names, "\n");
  gUnlockWeek->Show();
}

void ZarboWeekClear::ShowPostcard(const Song& song) {
  postcard->sprite = engine->resources.Load<Sprite>("weeks/" + song.weekId);
  postcard->Object().SetActive(postcard->sprite != nullptr);
}

void ZarboWeekClear::Describe(Type<ZarboWeekClear>& type) {
  type.Base<ResultPanel>()
      .Field("gUnlockWeek", &ZarboWeekClear::gUnlockWeek)
      .Field("txtResult2", &ZarboWeekClear::txtResult2)
      .Field("postcard", &ZarboWeekClear::postcard)
      .Field("gStoryOver", &ZarboWeekClear::gStoryOver)
      .Field("gTrialOver", &ZarboWeekClear::gTrialOver);
}
REGISTER_TYPE(ZarboWeekClear);
