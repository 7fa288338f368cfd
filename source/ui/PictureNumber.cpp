#include "ui/PictureNumber.h"

#include "engine/motion/Tween.h"

void PictureNumber::Set(int number) {
  shown = number;
  const std::string text = std::to_string(std::max(number, 0));
  while (places.size() < text.size()) {
    SceneObject& place = Object().AddChild("Digit");
    place.box = std::make_unique<Box>();
    places.emplace_back(place.Add<Image>())->takesTouches = false;
  }
  const float height = Object().box->size.y;
  float width = 0;
  for (size_t i = 0; i < places.size(); ++i) {
    Image& place = *places[i];
    place.Object().SetActive(i < text.size());
    if (i >= text.size()) continue;
    place.sprite = digits.at(static_cast<size_t>(text[i] - '0'));
    place.SetNativeSize();
    glm::vec2& size = place.Object().box->size;
    size *= height / size.y;
    place.Object().position.x = width + size.x / 2;
    width += size.x + (i + 1 < text.size() ? spacing * height : 0);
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
  type.Field("digits", &PictureNumber::digits).Field("spacing", &PictureNumber::spacing);
}
REGISTER_TYPE(PictureNumber);
