#include "modes/ballhop/LevelGenerator.h"

#include <algorithm>

#include "engine/Engine.h"
#include "gameplay/NoteTimeline.h"
#include "modes/ballhop/Player.h"
#include "modes/ballhop/SkipballGameManager.h"
#include "modes/ballhop/SkipballMusicController.h"
#include "tuning/GameConstants.h"
#include "tuning/SkipballConfig.h"
#include "ui/MovingLoop.h"

static constexpr float REST_AFTER_SONG = 30;  // seconds from one platform to the next when the song has no more notes
static constexpr float SIGHT = 80;            // world units ahead of the ball; platforms further away are hidden
static constexpr int STILL_AT_FIRST = 7;      // at the start of a song, this many platforms don't move from side to side

static SkipballMusicController& Music() { return static_cast<SkipballMusicController&>(*MusicController::ins); }
static const Player& Ball() { return *SkipballGameManager::ins->player; }

void LevelGenerator::Init() {
  while (!row.empty()) RemoveFirst();
  Lay(nullptr, Music().GetSongStart(), false);
  while (std::ssize(row) < std::max(platformsDrawn, 3)) LayNext(std::ssize(row) >= STILL_AT_FIRST);
}

void LevelGenerator::GetNextPlatform() {
  RemoveFirst();
  LayNext(true);
  row.back().platform->Object().Hide();  // OnUpdate shows the platform when the ball comes near
}

void LevelGenerator::SkipTo(float songTime) {
  const float time = songTime - NoteTimeline::GetNoteDelay();  // the ball lags behind the song by the note delay
  while (row.size() > 1 && row[1].platform->timePlay <= time) GetNextPlatform();
}

void LevelGenerator::RemoveFirst() {
  const auto [platform, back] = row.front();
  row.pop_front();
  (platform->Object().Get<MovingLoop>() ? movingPlatformPool : platformPool)->ReturnItem(platform->Object(), false);
  back->Reset();
  platformBackPool->ReturnItem(back->Object(), false);
}

// Returns the player's next note, but skips notes that follow the last platform too closely. Returns null if there are no
// more notes.
SkipballNote* LevelGenerator::NextNote() {
  const float last = row.back().platform->timePlay;
  SkipballNote* note = Music().GetNextNote(true);
  while (note && note->time - last < SkipballConfig::MIN_NOTE_GAP) note = Music().GetNextNote(true);
  return note;
}

void LevelGenerator::LayNext(bool mayMove) {
  const float last = row.back().platform->timePlay;
  SkipballNote* note = NextNote();
  const float time = note ? note->time : last + REST_AFTER_SONG;
  const SkipballNote* after = Music().GetNextNoteTemp(true);
  Lay(note, time, mayMove && IsPlatformMoving(after ? after->time - time : REST_AFTER_SONG, time - last));
}

void LevelGenerator::Lay(SkipballNote* note, float time, bool moves) {
  auto& platform = (moves ? movingPlatformPool : platformPool)->GetItem().Need<Platform>();
  auto& back = platformBackPool->GetItem().Need<Platform>();
  platform.SetNote(note);
  platform.timePlay = time;
  platform.currentLane = ChooseLane(row.empty() ? nullptr : row.back().platform.get(), platform);
  const float way = Ball().DistanceAt(time);
  platform.Object().position = {LANE_X[platform.currentLane], 0, way};
  if (auto* swing = platform.Object().Get<MovingLoop>()) swing->SetEnabled(true);
  back.Object().position = {0, 0, way};
  row.push_back({platform, back});
}

// Lets platforms rise out of the water as the ball comes near.
void LevelGenerator::OnUpdate() {
  const float here = Ball().Object().position.z;
  for (const auto& [platform, back] : row) {
    SceneObject& object = platform->Object();
    const bool isNear = object.position.z - here < SIGHT;
    if (object.IsActiveSelf() == isNear) continue;
    object.SetActive(isNear);
    if (isNear && platform->anim) platform->anim->SetTrigger("Spawn");
  }
}

// Returns the lane for a platform. If its noteID is higher than that of the previous platform, it goes further right. If its
// noteID is lower, it goes further left. If the noteIDs are equal, or 1 and 2, both platforms are in the same lane. The more
// time the ball has between the two platforms, the more lanes they may be apart.
int LevelGenerator::ChooseLane(const Platform* previous, const Platform& platform) const {
  if (!previous) return 2;
  const int from = previous->noteID, to = platform.noteID;
  if (from == to || (from == 1 && to == 2) || (from == 2 && to == 1)) return previous->currentLane;
  const float gap = platform.timePlay - previous->timePlay;
  int step = 1;
  if (gap >= SkipballConfig::LANE_CHANGE_4_TIME)
    step = engine->random.Range(3, 5);
  else if (gap >= SkipballConfig::LANE_CHANGE_3_TIME)
    step = engine->random.Range(2, 4);
  else if (gap >= SkipballConfig::LANE_CHANGE_2_TIME)
    step = 2;
  return std::clamp(previous->currentLane + (to > from ? step : -step), 0, 4);
}

// Decides at random whether a platform moves from side to side. The chance grows from platform to platform until one moves.
bool LevelGenerator::IsPlatformMoving(float gapAfter, float gapBefore) {
  const int draw = engine->random.Range(0, 100);
  if (gapAfter < SkipballConfig::MOVING_MIN_GAP_AFTER || gapBefore < SkipballConfig::MOVING_MIN_GAP_BEFORE) return false;
  const bool moves = draw <= movingChance;
  movingChance = SkipballConfig::MOVING_CHANCE_STEP + (moves ? 0 : movingChance);
  return moves && !GameConstants::IS_TEST_MODE;
}

void LevelGenerator::Describe(Type<LevelGenerator>& type) {
  type.Field("platformPool", &LevelGenerator::platformPool)
      .Field("movingPlatformPool", &LevelGenerator::movingPlatformPool)
      .Field("platformBackPool", &LevelGenerator::platformBackPool)
      .Field("platformsDrawn", &LevelGenerator::platformsDrawn);
}
REGISTER_TYPE(LevelGenerator);
