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

// Objects
void SetParentKeepScale(SceneObject& object, SceneObject& parent);  // stays where it is, at scale 1
void SetParentAsFirstChild(SceneObject& object, SceneObject& parent);
void DestroyAllChildren(SceneObject& object);  // at the end of the frame
template <class T>
void DestroyAllChildren(SceneObject& object) {  // all that carry a T and are shown, at whatever depth
  for (T* component : object.AllBelow<T>()) component->Object().Destroy();
}
template <class T>
void DestroyComponentAtOnce(SceneObject& object) {
  if (T* component = object.Get<T>()) component->DestroyNow();
}
void ClearButtonListeners(Button& button);
void SetAlpha(Image& image, float alpha);
float FitSpriteScale(SpriteRenderer& renderer, float width, float height);  // as large as fits; says the scale
void ShowInsideMask(SpriteRenderer& renderer);

// Comparisons, as the goals of achievements make and show them
template <class Number>
bool Compare(CompareMode mode, Number observed, Number target) {
  if (mode == CompareMode::MORE_THAN) return observed > target;
  if (mode == CompareMode::LESS_THAN) return observed < target;
  return observed == target;
}
std::string CompareSymbol(CompareMode mode, const std::string& color = {});  // "<" in a colour tag
inline std::string CompareWord(CompareMode mode) { return std::string(DescriptionOf(mode)); }

// Texts
std::string FormatDate(const Date& date);  // "12/25/2026 19:05", on every device
std::optional<Date> ReadDate(const std::string& text);
std::string FormatTimeSpan(int64_t seconds);  // "01:02:05", "02d - 03:04:05"
std::string ToOrdinal(int number);            // "1st"
template <class Record>
std::string ToJson(const Record& record) {
  return WriteRecord(record);
}
template <class Enum>
std::string GetEnumDescription(Enum value) {
  return std::string(DescriptionOf(value));
}

}  // namespace CommonExtensions

// Each changes one edge, one size or one coordinate of an element, and leaves the rest as it is. Right and top are measured
// inwards.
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

void SnapTo(ScrollView& view, SceneObject& child);  // scrolls until the child stands in the view's origin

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
