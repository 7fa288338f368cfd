#include "challenges/SeaChart.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/Tween.h"
#include "state/stores/LocalRepositories.h"

static ChallengeStore& Store() { return LocalRepositories::Instance().GetChallengeStore(); }

// --- harbours and ways -----------------------------------------------------------------------------------------------

void SeaChart::Place(ChallengeItemController& harbour) {
  const BaseChallenge& challenge = *harbour.challenge;
  if (!PutOnLand(harbour.Object(), challenge.id)) return;
  const bool isLocked = challenge.Locked(), isReached = challenge.IsGotOver();
  LayWay(harbour.Object(), isReached ? sailed : isLocked ? closed : open);
  const SceneObject& land = *lands->Child(challenge.id);
  land.Need<Canvas>().order = night->order + (isReached ? 1 : -1);
  for (Image* picture : land.AllBelow<Image>()) {
    picture->tint = isReached ? Color() : dark;
    if (!isLocked && !isReached) TweenColor(*picture, &Image::tint, Color(), 1).SetDelay(0.4f);
  }
}

void SeaChart::PlaceFork(SceneObject& fork) {
  const BaseChallenge& before = *fork.GetAbove<ChallengeItemController>()->challenge;
  if (PutOnLand(fork, before.id + "/Fork")) LayWay(fork, before.IsGotOver() ? sailed : closed);
}

// Boats lie towards the middle of the chart.
bool SeaChart::PutOnLand(SceneObject& stop, const std::string& land) {
  const SceneObject* place = lands->Child(land);
  if (!place) {
    Log::Error("{}: there is no land \"{}\"", Path(), land);
    return false;
  }
  stop.SetWorldPosition(place->WorldPosition());
  if (place->LocalPosition().x > 0) stop.Child("Mooring")->position.x *= -1;
  return true;
}

// In a slight bow, from whatever this hangs below. Islands cover its ends.
void SeaChart::LayWay(const SceneObject& stop, const Ref<Sprite>& look) {
  constexpr float STEP = 27, BOW = 0.3f, SECONDS_A_DOT = 0.05f;
  SceneObject* ways = stop.Parent()->Child("Ways");
  if (!ways) return;  // here one sets out
  const glm::vec2 from = ways->WorldPosition(), across = glm::vec2(stop.WorldPosition()) - from;
  const glm::vec2 aside = glm::vec2(-across.y, across.x) * BOW;
  const int count = static_cast<int>(glm::length(across) / (STEP * ways->WorldScale().x));
  SceneObject& way = ways->AddChild(stop.name);
  for (int i = 1; i < count; ++i) {
    const float part = static_cast<float>(i) / static_cast<float>(count);
    SceneObject& light = Instantiate(*dot, &way, glm::vec3(from + across * part + aside * part * (1 - part), 0));
    light.Need<Image>().sprite = look;
    if (look != open) continue;
    light.scale = glm::vec3(0);
    TweenScale(light, 1, 0.2f).SetDelay(0.5f + SECONDS_A_DOT * static_cast<float>(i)).SetEase(Ease::OUT_BACK);
  }
  if (look == open) openWays.emplace_back(way);
}

void SeaChart::Tick(int) {
  std::erase(openWays, nullptr);
  for (const Ref<SceneObject>& way : openWays) {
    float delay = 0;
    for (const auto& light : way->Children())
      Punch(*light, Shaken::SCALE, 0.3f, glm::vec3(0.5f), 1, 0).SetDelay(delay += 0.05f);
  }
}

// --- where to go -----------------------------------------------------------------------------------------------------

void SeaChart::OnWake() { detail->onShow.Add(this, &SeaChart::OnGoalShown); }

// The newest: what was drawn before goes with this frame.
ChallengeItemController* SeaChart::FindHarbour(const std::string& id) const {
  ChallengeItemController* newest = nullptr;
  for (ChallengeItemController* harbour : map->AllBelow<ChallengeItemController>())
    if (harbour->challenge->id == id) newest = harbour;
  return newest;
}

// What is left to do there comes first.
static ChallengeAchievement* NextGoal(const BaseChallenge& challenge) {
  const auto& goals = challenge.challengeAchievements;
  const auto next = std::ranges::find_if(goals, [&](const auto& goal) { return !goal->IsGotOver(challenge.id); });
  return next != goals.end() ? next->get() : goals.empty() ? nullptr : goals.front().get();
}

void SeaChart::SetOut(SceneObject& newMap) {
  map = newMap;
  hint->Hide();
  StopRoutines();
  ChallengeItemController* here = FindHarbour(Store().GetPlace());
  if (!here || here->challenge->Locked()) here = &map->Children().back()->Need<ChallengeItemController>();
  KillTweens(*boat);
  berth = here->Object();
  MoveBoat(Mooring(*berth));

  BaseChallenge& challenge = *here->challenge;
  const auto& next = challenge.nextChallenges;
  const Ref<ChallengeAchievement> latest = BaseChallenge::PlayingChallengeAchievement;
  const bool hasFailed = latest && BaseChallenge::PlayingChallenge == &challenge && !latest->IsGotOver(challenge.id);
  const bool isDone = challenge.IsGotOver() && !hasFailed && !next.empty();
  if (isDone && std::ranges::none_of(next, [](const auto& harbour) { return harbour->IsGotOver(); }))
    Run(SailOnRoutine(FindHarbour(next.front()->id)));
  else if (ChallengeAchievement* goal = hasFailed ? latest.get() : NextGoal(challenge))
    here->Open(*goal);
}

// Unless the player is quicker.
Routine SeaChart::SailOnRoutine(Ref<ChallengeItemController> next) {
  co_await Seconds(1.2);
  if (detail->Object().IsActive()) co_return;
  SceneObject& before = *next->Object().Parent();
  ChallengeAchievement* goal = NextGoal(*next->challenge);
  if (before.Get<ChallengeItemController>() && goal) co_return next->Open(*goal);
  hint->Show();
  Sail(before);
}

void SeaChart::OnGoalShown(BaseChallenge& challenge, ChallengeAchievement& goal) {
  hint->Hide();
  for (auto* view : map->AllBelow<ChallengeAchievementItemController>()) view->ShowChosen(&goal);
  Store().SetPlace(challenge.id);
  Sail(FindHarbour(challenge.id)->Object());
}

// --- the boat --------------------------------------------------------------------------------------------------------

// Where the boat lies at a harbour or fork, in its own water.
glm::vec2 SeaChart::Mooring(const SceneObject& stop) const {
  return glm::inverse(boat->Parent()->ToWorld()) * glm::vec4(stop.Child("Mooring")->WorldPosition(), 1);
}

static bool LeadsTo(const SceneObject& from, const SceneObject* to) {
  while (to && to != &from) to = to->Parent();
  return to != nullptr;
}

static glm::vec2 PointAfter(float distance, const std::vector<glm::vec2>& way) {
  for (size_t i = 1; i < way.size(); ++i) {
    const float length = glm::distance(way[i - 1], way[i]);
    if (distance < length) return glm::mix(way[i - 1], way[i], std::max(distance, 0.0f) / length);
    distance -= length;
  }
  return way.back();
}

// Back to where the ways have parted, and on from there.
void SeaChart::Sail(SceneObject& stop) {
  constexpr float SPEED = 260, LEAST_SECONDS = 0.6f, TURN = 40;
  std::vector<glm::vec2> way{boat->LocalPosition()};
  const SceneObject* turn = berth.get();
  while (!LeadsTo(*turn, &stop)) way.push_back(Mooring(*(turn = turn->Parent())));
  const auto on = std::ssize(way);
  for (const SceneObject* at = &stop; at != turn; at = at->Parent()) way.insert(way.begin() + on, Mooring(*at));
  if (std::exchange(berth, stop) == &stop || way.size() == 1) return;

  float length = 0;
  for (size_t i = 1; i < way.size(); ++i) length += glm::distance(way[i - 1], way[i]);
  const auto sail = [this, way](float done) {
    MoveBoat((PointAfter(done - TURN, way) + PointAfter(done + TURN, way)) / 2.0f);
  };
  KillTweens(*boat);
  TweenFloat(
      *boat, [] { return -TURN; }, sail, length + TURN, std::max(length / SPEED, LEAST_SECONDS))
      .SetEase(Ease::IN_OUT_SINE);
}

// The otter looks ahead, unless that is straight up or down, and the chart keeps the boat in sight, above the panel.
void SeaChart::MoveBoat(glm::vec2 place) {
  constexpr float HEIGHT_IN_WINDOW = 0.4f, STRAIGHT = 0.1f;
  const float ahead = place.x - boat->LocalPosition().x;
  if (std::abs(ahead) > STRAIGHT) boat->Child("Heading")->scale.x = ahead < 0 ? 1 : -1;
  boat->SetLocalPosition({place, 0});
  const float seen = window->content->Parent()->Extent().y, room = window->content->Extent().y - seen;
  if (room > 0) window->SetPosition({0, 1 - std::clamp((-place.y - seen * HEIGHT_IN_WINDOW) / room, 0.0f, 1.0f)});
}

void SeaChart::Describe(Type<SeaChart>& type) {
  type.Field("lands", &SeaChart::lands)
      .Field("dot", &SeaChart::dot)
      .Field("sailed", &SeaChart::sailed)
      .Field("open", &SeaChart::open)
      .Field("closed", &SeaChart::closed)
      .Field("boat", &SeaChart::boat)
      .Field("night", &SeaChart::night)
      .Field("dark", &SeaChart::dark)
      .Field("window", &SeaChart::window)
      .Field("detail", &SeaChart::detail)
      .Field("hint", &SeaChart::hint);
}
REGISTER_TYPE(SeaChart);
