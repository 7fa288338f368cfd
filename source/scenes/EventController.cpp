#include "scenes/EventController.h"

#include <algorithm>

#include "audio/AudioManager2.h"
#include "audio/IBeatTickReceiver.h"
#include "core/GameAnalytics.h"
#include "engine/base/Locale.h"
#include "engine/motion/Tween.h"
#include "state/LevelController.h"
#include "ui/SceneLoading.h"

REGISTER_TYPE(EventController);

static LevelController& Session() { return *LevelController::ins; }
static const EventData& CurrentEvent() { return Session().eventSongData->eventData; }

void EventController::OnStart() {
  SceneLoading::Instance()->EndLoading();
  if (!Session().eventSongData) {
    Log::Error("Event data null error");
    return LoadScene(SCENE_MODE_SELECT);
  }
  Session().EnterEventMode();
  txtName->text = Locale::Upper(CurrentEvent().eventName);
  BuildEventList();
  btnNext->onClick.added.Add(this, &EventController::PlayEventWeek);
  btnQuit->onClick.added.Add(this, &EventController::QuitEvent);
}

void EventController::BuildEventList() {
  const int last = Session().GetMaxWeekLocal(), nearestWeek = NearestWeek();
  size_t nearest = 0;  // index of the first row that belongs to nearestWeek
  for (int week = 0; week <= last; ++week) {
    if (week == nearestWeek) nearest = tListHolder->Children().size();
    if (const EventWeekSetting* setting = CurrentEvent().GetWeekSetting(week)) AddRow(*gWeekItem).SetData(*setting);
    if (const auto rewards = CurrentEvent().GetWeekReward(week); !rewards.empty()) AddRow(*gRewardItem).SetData(rewards);
  }
  if (const EventWeekSetting* now = CurrentEvent().GetWeekSetting(Session().currentWeek); now && gWeekNow)
    gWeekNow->SetData(*now);
  PlaceRows(nearest);
  if (bPMTick) FollowBeat();
  if (!scrollbar || last <= 0) return;
  const float place = static_cast<float>(Session().currentWeek) / static_cast<float>(last);
  TweenFloat(
      *scrollbar, [this] { return scrollbar->Position().y; }, [this](float y) { scrollbar->SetPosition({0, y}); }, place, 2);
}

WeekEventItem& EventController::AddRow(const SceneObject& original) {
  SceneObject& row = Instantiate(original, tListHolder.get());
  row.Show();
  return row.Need<WeekEventItem>();
}

// Returns the previous week's rewards, if they haven't been claimed yet.
std::vector<EventReward> EventController::WaitingReward() const {
  const auto won = CurrentEvent().GetWeekReward(Session().currentWeek - 1);
  return won.empty() || won.front().IsRewardClaimed(Session().eventId) ? std::vector<EventReward>{} : won;
}

int EventController::NearestWeek() const {
  return WaitingReward().empty() ? Session().currentWeek : Session().currentWeek - 1;
}

// Moves the rows to `places`. The first place goes to the row with the index `nearest`, which belongs to the current week,
// or to the previous week if its rewards are still unclaimed. The last row is followed by the first. Rows that are lower on
// the screen are drawn in front.
void EventController::PlaceRows(size_t nearest) {
  const auto& rows = tListHolder->Children();
  for (size_t i = 0; i < std::min(rows.size(), places.size()); ++i) {
    SceneObject& row = *rows[(nearest + i) % rows.size()];
    row.position = {places[i].x, places[i].y, places[i].y};
    row.scale = glm::vec3(places[i].z);
  }
}

void EventController::FollowBeat() {
  for (const Component* part : tListHolder->AllBelow<Component>())
    if (dynamic_cast<const IBeatTickReceiver*>(part)) bPMTick->listTick.emplace_back(part->Object());
}

// Starts the current week, or hands out the previous week's rewards if they haven't been claimed yet.
void EventController::PlayEventWeek() {
  if (isLoadingScene || isReceiving) return;
  int& week = Session().currentWeek;
  if (const auto won = WaitingReward(); !won.empty()) return ReceiveReward(won, week - 1);
  if (week > Session().GetMaxWeekLocal()) LevelController::SetCurrentWeekUnlock(week = 0);
  const EventWeekSetting* setting = CurrentEvent().GetWeekSetting(week);
  const Songs songs = Session().GetWeekSong(week);
  if (!setting || songs.empty())
    return Log::Error("the event {} has no songs or settings for week {}", Session().eventId, week);
  Run(StartSongRoutine(songs.front(), GameMode::EventMode, setting->hardMode, false));
  GameAnalytics::SendDesignEvent("Event:" + Session().eventId + ":play_week_" + std::to_string(week));
}

void EventController::ReceiveReward(const std::vector<EventReward>& rewards, int week) {
  if (isLoadingScene || std::exchange(isReceiving, true)) return;
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  gRewardReceive->SetData(rewards);
  if (gRewardReceive->gNext) gRewardReceive->gNext->Hide();
  gRewardReceive->Object().Show();
  CurrentEvent().ClaimWeekRewards(week);
  Run(ReloadAfterReward());
  GameAnalytics::SendDesignEvent("Event:" + Session().eventId + ":receive_reward_week_" + std::to_string(week));
}

Routine EventController::ReloadAfterReward() {
  co_await Seconds(3);
  gRewardReceive->Object().Hide();
  LoadScene(Session().eventId);
}

void EventController::QuitEvent() {
  if (isLoadingScene) return;
  LoadScene(SCENE_MODE_SELECT);
  if (isLoadingScene) Session().QuitEventMode();
}

void EventController::Describe(Type<EventController>& type) {
  type.Base<SceneController>()
      .Field("tListHolder", &EventController::tListHolder)
      .Field("gWeekItem", &EventController::gWeekItem)
      .Field("gRewardItem", &EventController::gRewardItem)
      .Field("txtName", &EventController::txtName)
      .Field("btnNext", &EventController::btnNext)
      .Field("btnQuit", &EventController::btnQuit)
      .Field("gRewardReceive", &EventController::gRewardReceive)
      .Field("gWeekNow", &EventController::gWeekNow)
      .Field("scrollbar", &EventController::scrollbar)
      .Field("bPMTick", &EventController::bPMTick)
      .Field("places", &EventController::places);
}
