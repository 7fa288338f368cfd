#include "hud/ZarboWeekClear.h"

#include "core/StringUtils.h"
#include "engine/base/Locale.h"
#include "engine/ui/RichText.h"
#include "hud/CurtainCall.h"
#include "state/LevelController.h"
#include "ui/PictureNumber.h"

Routine ZarboWeekClear::UpdateInfo() {
  const LevelController& session = *LevelController::ins;
  const Song& song = *session.GetCurrentSong();
  txtHeading->text = AsWritten(Locale::Upper(song.singer)) + " · " + Locale::Upper(NameOf(session.gameDifficultMode));
  curtainCall->Begin(100, song);
  score->CountUpTo(session.weekScore, COUNT_SECONDS);
  co_await Seconds(COUNT_SECONDS);
  TellHighScore(session.weekScore, session.eventId + "week-" + std::to_string(session.currentWeek));
  co_await Seconds(0.5);

  const Songs nextSongs = session.GetWeekSong(song.week + 1);
  if (nextSongs.empty() || !session.CanUnlockNextWeek()) co_return;
  std::vector<std::string> names;
  for (const SongPtr& next : nextSongs) names.push_back(AsWritten(next->songName));
  txtResult2->text = "<color=#FBEF73>" + AsWritten(Locale::Upper(nextSongs.front()->singer)) + "</color>\n" +
                     StringUtils::Join(names, " · ");
  PlayLineSound();
  gUnlockWeek->Show();
  co_await Seconds(0.5);
}

void ZarboWeekClear::Describe(Type<ZarboWeekClear>& type) {
  type.Base<ResultPanel>()
      .Field("gUnlockWeek", &ZarboWeekClear::gUnlockWeek)
      .Field("txtResult2", &ZarboWeekClear::txtResult2);
}
REGISTER_TYPE(ZarboWeekClear);
