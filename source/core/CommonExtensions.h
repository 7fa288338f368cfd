#pragma once

#include <optional>
#include <string>

#include "engine/Engine.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Controls.h"

enum class CompareMode { EQUALS, LESS_THAN, MORE_THAN };

template <>
inline constexpr EnumName<CompareMode> ENUM_NAMES<CompareMode>[] = {{CompareMode::EQUALS, "EQUALS", "equal"},
                                                                    {CompareMode::LESS_THAN, "LESS_THAN", "less than"},
                                                                    {CompareMode::MORE_THAN, "MORE_THAN", "more than"}};

namespace CommonExtensions {

// Makes `object` a child of `parent`. The object stays where it is on the screen but, despite the function's name, its scale
// becomes 1.
void SetParentKeepScale(SceneObject& object, SceneObject& parent);
void SetParentAsFirstChild(SceneObject& object, SceneObject& parent);
void DestroyAllChildren(SceneObject& object);  // the children are destroyed at the end of the frame
// Searches `object` and all objects below it, and destroys those that are visible and have a component T.
template <class T>
void DestroyAllChildren(SceneObject& object) {
  for (T* component : object.AllBelow<T>()) component->Object().Destroy();
}
template <class T>
void DestroyComponentAtOnce(SceneObject& object) {
  if (T* component = object.Get<T>()) component->DestroyNow();
}
void ClearButtonListeners(Button& button);
void SetAlpha(Image& image, float alpha);
// Scales the sprite to fit into this width and height, and returns the scale.
float FitSpriteScale(SpriteRenderer& renderer, float width, float height);
void ShowInsideMask(SpriteRenderer& renderer);

// Comparisons for the conditions of achievements
template <class Number>
bool Compare(CompareMode mode, Number observed, Number target) {
  if (mode == CompareMode::MORE_THAN) return observed > target;
  if (mode == CompareMode::LESS_THAN) return observed < target;
  return observed == target;
}
std::string CompareSymbol(CompareMode mode, const std::string& color = {});  // "<", "=" or ">", in this colour
inline std::string CompareWord(CompareMode mode) { return std::string(EnumDescription(mode)); }

// Texts
std::string FormatDate(const Date& date);  // "12/25/2026 19:05", whatever the player's language
std::optional<Date> ReadDate(const std::string& text);
std::string FormatTimeSpan(int64_t seconds);  // "01:02:05", "02d - 03:04:05"
std::string ToOrdinal(int number);            // "1st"
template <class Record>
std::string ToJson(const Record& record) {
  return WriteRecord(record);
}
template <class Enum>
std::string GetEnumDescription(Enum value) {
  return std::string(EnumDescription(value));
}

}  // namespace CommonExtensions

// SetLeft, SetRight, SetTop and SetBottom set the distance of one edge of an element from its anchor, and keep the other
// three edges. Positive distances are inside the anchors.
namespace LayoutOffsetExtensions {

void SetLeft(SceneObject& element, float value);
void SetRight(SceneObject& element, float value);
void SetTop(SceneObject& element, float value);
void SetBottom(SceneObject& element, float value);
void SetWidth(SceneObject& element, float value);
void SetHeight(SceneObject& element, float value);
void SetLocalX(SceneObject& element, float value);
void SetLocalY(SceneObject& element, float value);

}  // namespace LayoutOffsetExtensions

namespace ScrollSnapExtensions {

void SnapTo(ScrollView& view, SceneObject& child);  // scrolls until the child is at the start of the view

}  // namespace ScrollSnapExtensions

namespace RandomUtils {

template <class Item>
void Shuffle(std::vector<Item>& items, Random& random = engine->random) {
  random.Shuffle(items);
}
template <class Item>
const Item& RandomElement(const std::vector<Item>& items, Random& random = engine->random) {
  return items.at(random.Range(0, static_cast<int>(items.size())));
}

}  // namespace RandomUtils
