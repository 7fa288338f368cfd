#include "core/CommonExtensions.h"

#include <fmt/format.h>

#include <cstdio>

#include "engine/ui/Layout.h"

namespace CommonExtensions {

void SetParentKeepScale(SceneObject& object, SceneObject& parent) {
  object.SetParent(&parent);
  object.scale = glm::vec3(1);
}

void SetParentAsFirstChild(SceneObject& object, SceneObject& parent) {
  SetParentKeepScale(object, parent);
  object.SetSiblingIndex(0);
}

void DestroyAllChildren(SceneObject& object) {
  for (const auto& child : object.Children()) child->Destroy();
}

void ClearButtonListeners(Button& button) {
  button.onClick.SwitchOffStored();
  button.onClick.added.Clear();
}

void SetAlpha(Image& image, float alpha) { image.color.a = alpha; }

float FitSpriteScale(SpriteRenderer& renderer, float width, float height) {
  const glm::vec2 size = renderer.sprite->size / 100.0f;
  const float scale = std::min(width / size.x, height / size.y);
  renderer.Object().scale = {scale, scale, 1};
  return scale;
}

void ShowInsideMask(SpriteRenderer& renderer) { renderer.mask = MaskMode::INSIDE; }

std::string CompareSymbol(CompareMode mode, const std::string& color) {
  const char* symbol = mode == CompareMode::LESS_THAN ? "<" : mode == CompareMode::MORE_THAN ? ">" : "=";
  return color.empty() ? symbol : "<color=" + color + ">" + symbol + "</color>";
}

std::string FormatDate(const Date& date) {
  return fmt::format("{:02}/{:02}/{:04} {:02}:{:02}", date.month, date.day, date.year, date.hour, date.minute);
}

std::optional<Date> ReadDate(const std::string& text) {
  Date date;
  int end = 0;
  const int count =
      std::sscanf(text.c_str(), "%2d/%2d/%4d %2d:%2d%n", &date.month, &date.day, &date.year, &date.hour, &date.minute, &end);
  // Rejects texts in another format, and dates that don't exist, such as February 30: converted to seconds and back, they
  // become other dates.
  if (count != 5 || end != static_cast<int>(text.size()) || Date::FromSeconds(date.Seconds()) != date) return std::nullopt;
  return date;
}

std::string FormatTimeSpan(int64_t seconds) {
  const int64_t hours = seconds / 3600 % 24, minutes = seconds / 60 % 60, days = seconds / 86400;
  const std::string time = fmt::format("{:02}:{:02}:{:02}", hours, minutes, seconds % 60);
  return days > 0 ? fmt::format("{:02}d - {}", days, time) : time;
}

std::string ToOrdinal(int number) {
  static constexpr const char* ENDINGS[] = {"th", "st", "nd", "rd"};
  const int last = number % 10;
  const bool isTeen = number / 10 % 10 == 1;
  return std::to_string(number) + ENDINGS[isTeen || last < 0 || last > 3 ? 0 : last];
}

}  // namespace CommonExtensions

namespace LayoutOffsetExtensions {

namespace {

// How far the element's corners are from their anchors.
struct Corners {
  glm::vec2 lowerLeft, upperRight;
};

template <class Change>
void ChangeCorners(SceneObject& element, Change change) {
  ElementRect& rect = *element.rect;
  const glm::vec2 place(element.position);
  Corners corners{place - rect.size * rect.pivot, place + rect.size * (1.0f - rect.pivot)};
  change(corners);
  rect.size = corners.upperRight - corners.lowerLeft;
  element.position = {corners.lowerLeft + rect.size * rect.pivot, element.position.z};
}

}  // namespace

void SetLeft(SceneObject& element, float value) {
  ChangeCorners(element, [&](Corners& corners) { corners.lowerLeft.x = value; });
}
void SetRight(SceneObject& element, float value) {
  ChangeCorners(element, [&](Corners& corners) { corners.upperRight.x = -value; });
}
void SetTop(SceneObject& element, float value) {
  ChangeCorners(element, [&](Corners& corners) { corners.upperRight.y = -value; });
}
void SetBottom(SceneObject& element, float value) {
  ChangeCorners(element, [&](Corners& corners) { corners.lowerLeft.y = value; });
}
void SetWidth(SceneObject& element, float value) { element.rect->size.x = value; }
void SetHeight(SceneObject& element, float value) { element.rect->size.y = value; }
void SetLocalX(SceneObject& element, float value) { element.SetLocalPosition({value, element.LocalPosition().y, 0}); }
void SetLocalY(SceneObject& element, float value) { element.SetLocalPosition({element.LocalPosition().x, value, 0}); }

}  // namespace LayoutOffsetExtensions

namespace ScrollSnapExtensions {

void SnapTo(ScrollView& view, SceneObject& child) {
  UpdateLayout(view.Object().Root());
  const glm::mat4 toView = glm::inverse(view.Object().ToWorld());
  SceneObject& content = *view.content;
  const glm::vec3 from = toView * glm::vec4(content.WorldPosition(), 1), to = toView * glm::vec4(child.WorldPosition(), 1);
  content.position.x = view.horizontal ? from.x - to.x : from.x;
  content.position.y = view.vertical ? from.y - to.y : from.y;
}

}  // namespace ScrollSnapExtensions
