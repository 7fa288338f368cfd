#include "challenges/SeaChart.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/Tween.h"
#include "state/stores/LocalRepositories.h"

static ChallengeStore& Store() { return LocalRepositories::Instance().GetChallengeStore(); }

static float Length(const std::vector<glm::vec2>& way) {
  float length = 0;
  for (size_t i = 1; i < way.size(); ++i) length += glm::distance(way[i - 1], way[i]);
  return length;
}

static glm::vec2 PointAfter(float distance, const std::vector<glm::vec2>& way) {
  for (size_t i = 1; i < way.size(); ++i) {
    const float length = glm::distance(way[i - 1], way[i]);
    if (distance < length) return glm::mix(way[i - 1], way[i], std::max(distance, 0.0f) / length);
    distance -= length;
  }
  return way.back();
}

// --- harbours and ways -----------------------------------------------------------------------------------------------

void SeaChart::PlaceHarbour(ChallengeItemController& harbour) {
  const BaseChallenge& challenge = *harbour.challenge;
  if (!PlaceOnMap(harbour.Object(), challenge.id)) return;
  const bool isLocked = challenge.Locked(), isReached = challenge.IsGotOver();
  DrawRoute(harbour.Object(), isReached ? sailed : isLocked ? closed : open);
  for (Image* picture : lands->Child(challenge.id)->AllBelow<Image>()) {
    picture->tint = isReached ? Color() : dark;
    if (!isLocked && !isReached) TweenColor(*picture, &Image::tint, Color(), 1).SetDelay(0.4f);
  }
}

void SeaChart::PlaceFork(SceneObject& fork) {
  const BaseChallenge& before = *fork.GetAbove<ChallengeItemController>()->challenge;
  if (PlaceOnMap(fork, before.id + "/Fork")) DrawRoute(fork, before.IsGotOver() ? sailed : closed);
}

// Moves a harbour, or a fork in the route, to its place on the map. The mooring, where the boat stops, is put on the side
// that faces the middle of the map.
bool SeaChart::PlaceOnMap(SceneObject& stop, const std::string& land) {
  const SceneObject* place = lands->Child(land);
  if (!place) {
    Log::Error("{}: the map has no place for \"{}\"", Path(), land);
    return false;
  }
  stop.SetWorldPosition(place->WorldPosition());
  if (place->LocalPosition().x > 0) stop.Child("Mooring")->position.x *= -1;
  return true;
}

// Returns the points of a curve that is vertical at both ends.
static std::vector<glm::vec2> RouteCurve(glm::vec2 from, glm::vec2 to) {
  constexpr float BOW = 0.9f;
  constexpr int CORNERS = 24;
  const glm::vec2 ahead(0, -BOW * std::abs(to.x - from.x));
  std::vector<glm::vec2> course;
  for (int i = 0; i <= CORNERS; ++i) {
    const float part = static_cast<float>(i) / CORNERS, rest = 1 - part;
    course.push_back(glm::mix(from, to, part * part * (1 + 2 * rest)) + ahead * part * rest * (rest - part));
  }
  return course;
}

// Draws a dotted line from the previous harbour or fork to this one. The goals of a harbour are buttons below it, so the
// line begins below the buttons.
void SeaChart::DrawRoute(const SceneObject& stop, const Ref<Sprite>& look) {
  constexpr float STEP = 27, SECONDS_A_DOT = 0.05f;
  SceneObject* ways = stop.Parent()->Child("Ways");
  if (!ways) return;  // no line leads to the first harbour
  glm::vec2 from = ways->WorldPosition();
  const glm::vec2 to = stop.Child("Arrival")->WorldPosition();
  const float side = ways->Extent().x * ways->WorldScale().x / 2;
  from.x += std::clamp(to.x - from.x, -side, side);
  const auto course = RouteCurve(from, to);
  const float length = Length(course);
  const int count = std::max(static_cast<int>(length / (STEP * ways->WorldScale().x)), 1);
  SceneObject& way = ways->AddChild(stop.name);
  for (int i = 0; i <= count; ++i) {
    const float distance = length * static_cast<float>(i) / static_cast<float>(count);
    SceneObject& light = Instantiate(*dot, &way, glm::vec3(PointAfter(distance, course), 0));
    light.Need<Image>().sprite = look;
    if (look != open) continue;
    light.scale = glm::vec3(0);
    TweenScale(light, 1, 0.2f).SetDelay(0.5f + SECONDS_A_DOT * static_cast<float>(i)).SetEase(Ease::OUT_BACK);
  }
  if (look == open) openWays.emplace_back(way);
}

// Covers the locked part of the map with darkness. At first, everything below the last passed harbour is dark. Then the
// darkness slides down and uncovers the open harbours.
void SeaChart::MoveDarkness() {
  // Distance from a harbour to the darkness that covers the map below it. This leaves room for the harbour's goals.
  constexpr float BELOW_HARBOUR = 220;
  float lowestPassed = 0, lowestOpen = 0;
  bool isAllOpen = true;
  for (const ChallengeItemController* harbour : map->AllBelow<ChallengeItemController>()) {
    const float place = At(harbour->Object(), "Mooring").y;
    const bool isLocked = harbour->challenge->Locked();
    if (harbour->challenge->IsGotOver()) lowestPassed = std::min(lowestPassed, place);
    if (!isLocked) lowestOpen = std::min(lowestOpen, place);
    isAllOpen &= !isLocked;
  }
  const float chart = window->content->Extent().y, end = isAllOpen ? 0 : chart + lowestOpen - BELOW_HARBOUR;
  float& height = night->rect->size.y;
  KillTweens(*night);
  height = chart + lowestPassed - BELOW_HARBOUR;
  TweenFloat(
      *night, [&height] { return height; }, [&height](float now) { height = now; }, end, 1)
      .SetDelay(0.2f)
      .SetEase(Ease::IN_OUT_SINE);
}

void SeaChart::Tick(int) {
  std::erase(openWays, nullptr);
  for (const Ref<SceneObject>& way : openWays) {
    float delay = 0;
    for (const auto& light : way->Children())
      Punch(*light, ShakenProperty::SCALE, 0.3f, glm::vec3(0.5f), 1, 0).SetDelay(delay += 0.05f);
  }
}

// --- where to go -----------------------------------------------------------------------------------------------------

void SeaChart::OnWake() { detail->onShow.Add(this, &SeaChart::OnGoalShown); }

ChallengeItemController* SeaChart::FindHarbour(const std::string& id) const {
  for (ChallengeItemController* harbour : map->AllBelow<ChallengeItemController>())
    if (harbour->challenge->id == id) return harbour;
  return nullptr;
}

static bool HasGoalLeft(const BaseChallenge& challenge) {
  return std::ranges::any_of(challenge.challengeAchievements,
                             [&](const auto& goal) { return !goal->IsGotOver(challenge.id); });
}

// Returns an open harbour that the player hasn't passed yet. If there is none, and `here` has no goal left, returns any
// harbour that has a goal left. Prefers harbours that come after `here`.
ChallengeItemController* SeaChart::FindNext(const ChallengeItemController& here) const {
  const auto find = [&](auto isWanted) -> ChallengeItemController* {
    for (const SceneObject* part : {&here.Object(), map.get()})
      for (ChallengeItemController* harbour : part->AllBelow<ChallengeItemController>())
        if (isWanted(*harbour->challenge)) return harbour;
    return nullptr;
  };
  if (auto* next = find([](const BaseChallenge& one) { return !one.Locked() && !one.IsGotOver(); })) return next;
  return HasGoalLeft(*here.challenge) ? nullptr : find(HasGoalLeft);
}

// Returns the first goal that hasn't been passed yet. If all goals have been passed, returns the first one.
static ChallengeAchievement* NextGoal(const BaseChallenge& challenge) {
  const auto& goals = challenge.challengeAchievements;
  const auto next = std::ranges::find_if(goals, [&](const auto& goal) { return !goal->IsGotOver(challenge.id); });
  return next != goals.end() ? next->get() : goals.empty() ? nullptr : goals.front().get();
}

void SeaChart::PlaceBoat(SceneObject& newMap) {
  map = *newMap.Children().back();  // the last child, because the old map is only deleted at the end of the frame
  hint->Hide();
  StopRoutines();
  MoveDarkness();
  ChallengeItemController* here = FindHarbour(Store().GetBoatPlace());
  if (!here || here->challenge->Locked()) here = &map->Need<ChallengeItemController>();
  KillTweens(*boat);
  berth = here->Object();
  MoveBoat(At(*berth, "Mooring"));
  Moor();

  BaseChallenge& challenge = *here->challenge;
  const Ref<ChallengeAchievement> latest = BaseChallenge::PlayingChallengeAchievement;
  const bool hasFailed = latest && BaseChallenge::PlayingChallenge == &challenge && !latest->IsGotOver(challenge.id);
  // True if the player has already passed a goal of a following challenge, and has come back to this challenge for its other
  // goals. The boat then stays here until those goals are reached.
  const bool hasComeBack = HasGoalLeft(challenge) &&
                           std::ranges::any_of(challenge.nextChallenges, [](const auto& next) { return next->IsGotOver(); });
  const bool isDone = challenge.IsGotOver() && !hasFailed && !hasComeBack;
  if (ChallengeItemController* next = isDone ? FindNext(*here) : nullptr)
    Run(SailOnRoutine(next));
  else if (ChallengeAchievement* goal = hasFailed ? latest.get() : NextGoal(challenge))
    here->Open(*goal);
}

// Waits a moment, then opens a goal of the next harbour, which makes the boat sail there. If there is a fork on the way, the
// boat only sails to the fork, and the player chooses. Does nothing if the player opens a goal during the wait.
Routine SeaChart::SailOnRoutine(Ref<ChallengeItemController> next) {
  co_await Seconds(1.2);
  if (detail->Object().IsActive()) co_return;
  SceneObject& before = *next->Object().Parent();
  if (map == &next->Object() || before.Get<ChallengeItemController>()) {
    if (ChallengeAchievement* goal = NextGoal(*next->challenge)) next->Open(*goal);
    co_return;
  }
  hint->Show();  // asks the player to choose one of the routes
  Sail(before);
}

void SeaChart::OnGoalShown(BaseChallenge& challenge, ChallengeAchievement& goal) {
  hint->Hide();
  for (auto* view : map->AllBelow<ChallengeAchievementItemController>()) view->ShowChosen(&goal);
  Store().SetBoatPlace(challenge.id);
  Sail(FindHarbour(challenge.id)->Object());
}

// --- the boat --------------------------------------------------------------------------------------------------------

// Returns the position of an object that belongs to a harbour or fork, such as "Mooring", in the boat's coordinates.
glm::vec2 SeaChart::At(const SceneObject& stop, const char* place) const {
  return glm::inverse(boat->Parent()->ToWorld()) * glm::vec4(stop.Child(place)->WorldPosition(), 1);
}

static bool LeadsTo(const SceneObject& from, const SceneObject* to) {
  while (to && to != &from) to = to->Parent();
  return to != nullptr;
}

// Returns the boat's route from one harbour or fork back to an earlier one. A fork is drawn as a rock: its child "Beside" is
// the point where the boat passes the rock.
std::vector<glm::vec2> SeaChart::WayBack(const SceneObject& from, const SceneObject& to) const {
  std::vector<glm::vec2> way{At(from, "Mooring")};
  for (const SceneObject* stop = &from; stop != &to; stop = stop->Parent()) {
    if (stop->Child("Beside")) way.push_back(At(*stop, "Beside"));
    way.push_back(At(*stop->Parent(), "Mooring"));
  }
  return way;
}

// Moves the boat to `stop`. If `stop` is on another branch, the boat first sails back to the fork.
void SeaChart::Sail(SceneObject& stop) {
  constexpr float SPEED = 260, LEAST_SECONDS = 0.6f, TURN = 40;
  const SceneObject* turn = berth.get();
  while (!LeadsTo(*turn, &stop)) turn = turn->Parent();
  std::vector<glm::vec2> way = WayBack(*berth, *turn), on = WayBack(stop, *turn);
  way.front() = boat->LocalPosition();
  way.insert(way.end(), on.rbegin() + 1, on.rend());
  if (std::exchange(berth, stop) == &stop) return;

  const float length = Length(way);
  const auto sail = [this, way](float done) {
    MoveBoat((PointAfter(done - TURN, way) + PointAfter(done + TURN, way)) / 2.0f);
  };
  KillTweens(*boat);
  TweenFloat(
      *boat, [] { return -TURN; }, sail, length + TURN, std::max(length / SPEED, LEAST_SECONDS))
      .SetEase(Ease::IN_OUT_SINE)
      .OnEnd(this, &SeaChart::Moor);
}

// Makes the otter in the boat look left or right. Does nothing if the boat moves almost straight up or down.
void SeaChart::Turn(float ahead) {
  constexpr float STRAIGHT = 0.1f;
  if (std::abs(ahead) > STRAIGHT) boat->Child("Heading")->scale.x = ahead < 0 ? 1 : -1;
}

// Makes the otter look towards the land when the boat has arrived.
void SeaChart::Moor() { Turn(berth->WorldPosition().x - boat->WorldPosition().x); }

// Moves the boat, and scrolls the map so that the boat stays near the top of the view.
void SeaChart::MoveBoat(glm::vec2 place) {
  constexpr float BELOW_TOP = 268;
  Turn(place.x - boat->LocalPosition().x);
  boat->SetLocalPosition({place, 0});
  const float seen = window->content->Parent()->Extent().y, room = window->content->Extent().y - seen;
  if (room > 0) window->SetPosition({0, 1 - std::clamp((-place.y - BELOW_TOP) / room, 0.0f, 1.0f)});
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
