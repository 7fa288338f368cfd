#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/ui/Clip.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Element.h"

static constexpr float SPEED_LEFT = 0.05f;  // fraction of the scrolling speed that remains after a second
static constexpr float SPRING = 12;  // how fast content springs back: its speed is this factor × the remaining distance
static constexpr float DRAG_BEYOND_END = 0.4f;  // part of a drag that counts once the content is beyond its end
static constexpr float LEAST_SPEED = 10;        // canvas units per second; anything slower stops
static constexpr float NOTCH = 120;             // canvas units per notch of the wheel
static constexpr float LEAST_CHANGE = 1e-5f;    // smallest change of Position() for which onScroll is called

void ScrollView::OnWake() {
  if (!Object().Get<Graphic>()) Object().Add<TouchArea>();
  if (!Object().Get<Clip>()) Object().Add<Clip>();
  Touchable::OnWake();
}

void ScrollView::OnStart() {
  if (content) reportedPosition = Position();
}

ScrollView::Place ScrollView::Measure() const {
  const SceneObject& window = content->Parent() ? *content->Parent() : Object();
  const glm::vec2 seen = window.Extent(), lowerLeft = window.LowerLeft(), scale = content->scale;
  const glm::vec2 size = content->Extent() * scale, room = glm::max(size - seen, glm::vec2(0));
  const glm::vec2 now = glm::vec2(content->LocalPosition()) + content->LowerLeft() * scale;
  // Content that is smaller than the scroll view stays at the view's top left.
  const glm::vec2 least(lowerLeft.x - room.x, lowerLeft.y + seen.y - size.y), most = least + room;
  return {now,
          {horizontal ? least.x : now.x, vertical ? least.y : now.y},
          {horizontal ? most.x : now.x, vertical ? most.y : now.y}};
}

glm::vec2 ScrollView::Position() const {
  const Place place = Measure();
  const glm::vec2 room = place.most - place.least, part = (place.most - place.now) / room;
  return {room.x > 0 ? part.x : 0, room.y > 0 ? part.y : 1};
}

void ScrollView::SetPosition(glm::vec2 position) {
  const Place place = Measure();
  MoveContent(place.most - (place.most - place.least) * position - place.now);
  StopMovement();
}

float ScrollView::Scrolled() const {
  const Place place = Measure();
  return place.now.y - place.least.y;
}

void ScrollView::ScrollTo(float scrolled) {
  const Place place = Measure();
  MoveContent({0, std::clamp(place.least.y + scrolled, place.least.y, place.most.y) - place.now.y});
}

void ScrollView::MoveContent(glm::vec2 way) {
  content->position += glm::vec3(horizontal ? way.x : 0, vertical ? way.y : 0, 0);
}

void ScrollView::OnPointerDown(glm::vec2 point) {
  last = FromScreen(Object(), point).value_or(last);
  dragged = velocity = rolling = glm::vec2(0);
  isHeld = isSwinging = true;
}

void ScrollView::OnPointerMove(glm::vec2 point) {
  const glm::vec2 now = FromScreen(Object(), point).value_or(last);
  glm::vec2 way = now - last;
  last = now;
  const glm::vec2 beyond = Measure().Beyond();
  for (const int axis : {0, 1})
    if (beyond[axis] * way[axis] > 0) way[axis] *= DRAG_BEYOND_END;
  MoveContent(way);
  dragged += way;
}

bool ScrollView::TakesDrag(glm::vec2 way) const { return std::abs(way.x) > std::abs(way.y) ? horizontal : vertical; }
bool ScrollView::InterceptsTouches() const { return !isHeld && glm::length(velocity + rolling) > LEAST_SPEED; }

bool ScrollView::OnWheel(glm::vec2 notches) {
  if (isHeld) return true;
  if (!vertical) notches.x -= notches.y;  // a view that only scrolls sideways also uses the vertical wheel
  rolling -= NOTCH * notches * glm::vec2(horizontal, vertical);
  isSwinging = false;
  return true;
}

void ScrollView::OnLateUpdate() {
  const float seconds = engine->clock.realDelta;
  if (!content || seconds <= 0) return;
  if (isHeld)
    velocity = glm::mix(velocity, std::exchange(dragged, glm::vec2(0)) / seconds, 0.5f);
  else
    Swing(seconds);
  ShadeEnds();
  const glm::vec2 position = Position();
  if (glm::distance(position, reportedPosition) < LEAST_CHANGE) return;
  reportedPosition = position;
  onScroll.Raise();
}

// Lets the content coast to a stop. If it has moved beyond its end, brings it back: gradually after a drag, otherwise at
// once.
void ScrollView::Swing(float seconds) {
  if (glm::length(velocity) < LEAST_SPEED) velocity = glm::vec2(0);
  const glm::vec2 rolled = rolling * std::min(SPRING * seconds, 1.0f);
  rolling = glm::length(rolling) < 1 ? glm::vec2(0) : rolling - rolled;
  MoveContent(velocity * seconds + rolled);
  velocity *= std::pow(SPEED_LEFT, seconds);
  const glm::vec2 beyond = Measure().Beyond();
  for (const int axis : {0, 1})
    if (beyond[axis] != 0) velocity[axis] = 0;
  const bool isBack = glm::length(beyond) < 0.5f;
  MoveContent(isSwinging && !isBack ? -beyond * std::min(SPRING * seconds, 1.0f) : -beyond);
  if (isBack && velocity == glm::vec2(0)) isSwinging = false;
}

static void ShowShade(const Ref<Image>& shade, float hidden) {
  if (shade) shade->color.a = std::clamp(hidden / std::max(shade->Object().Extent().y, 1.0f), 0.0f, 1.0f);
}

void ScrollView::ShadeEnds() const {
  const Place place = Measure();
  const glm::vec2 toLeast = place.now - place.least, toMost = place.most - place.now;
  ShowShade(startShade, vertical ? toLeast.y : toMost.x);
  ShowShade(endShade, vertical ? toMost.y : toLeast.x);
}

void ScrollView::Describe(Type<ScrollView>& type) {
  type.Base<Touchable>()
      .Field("content", &ScrollView::content)
      .Field("horizontal", &ScrollView::horizontal)
      .Field("vertical", &ScrollView::vertical)
      .Field("onScroll", &ScrollView::onScroll)
      .Field("startShade", &ScrollView::startShade)
      .Field("endShade", &ScrollView::endShade);
}
REGISTER_TYPE(ScrollView);
