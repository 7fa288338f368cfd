#include "ui/PictureNumber.h"

#include <cctype>

#include "core/StringUtils.h"
#include "engine/motion/Tween.h"

static constexpr float SPACE = 0.2f;  // width of a space character, as a fraction of the digits' height

// Returns the pictures for a number, whose digits are grouped as in the device's language. A null picture stands for a
// space.
std::vector<Ref<Sprite>> PictureNumber::Pictures(int number) const {
  std::vector<Ref<Sprite>> pictures;
  bool isDigit = false;
  for (const char letter : StringUtils::getNumberDot(std::max(number, 0))) {
    const bool wasDigit = std::exchange(isDigit, std::isdigit(static_cast<unsigned char>(letter)) != 0);
    if (isDigit)
      pictures.push_back(digits.at(static_cast<size_t>(letter - '0')));
    else if (wasDigit && comma)
      pictures.push_back(letter == ',' ? comma : letter == '.' ? point : nullptr);
  }
  return pictures;
}

void PictureNumber::Set(int number) {
  shown = number;
  const std::vector<Ref<Sprite>> pictures = Pictures(number);
  while (places.size() < pictures.size()) {
    SceneObject& place = Object().AddChild("Digit");
    place.rect = std::make_unique<ElementRect>();
    places.emplace_back(place.Add<Image>())->takesTouches = false;
  }
  const float height = Object().rect->size.y;
  float width = 0;
  for (size_t i = 0; i < places.size(); ++i) {
    Image& place = *places[i];
    place.Object().SetActive(i < pictures.size() && pictures[i]);
    if (i >= pictures.size()) continue;
    if (!pictures[i]) {
      width += SPACE * height;
      continue;
    }
    place.sprite = pictures[i];
    place.SetNativeSize();
    glm::vec2& size = place.Object().rect->size;
    size *= height / size.y;
    place.Object().position.x = width + size.x / 2;
    width += size.x + (i + 1 < pictures.size() ? spacing * height : 0);
  }
  for (const Ref<Image>& place : places) place->Object().position.x -= width / 2;
}

void PictureNumber::CountUpTo(int number, float seconds) {
  Set(0);
  TweenFloat(
      *this, [] { return 0.0f; }, [this, number](float part) { Set(static_cast<int>(part * static_cast<float>(number))); },
      1, seconds)
      .OnEnd(this, [this, number] { Set(number); });
}

void PictureNumber::Describe(Type<PictureNumber>& type) {
  type.Field("digits", &PictureNumber::digits)
      .Field("comma", &PictureNumber::comma)
      .Field("point", &PictureNumber::point)
      .Field("spacing", &PictureNumber::spacing);
}
REGISTER_TYPE(PictureNumber);
