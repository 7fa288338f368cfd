#include "stage/TextAnimation.h"

#include "stage/TypedText.h"

REGISTER_TYPE(TextAnimation);

void TextAnimation::Play(std::string text) {
  Object().Show();
  if (isPlayAnimation)
    TypedText::Type(*textUI, text).OnEnd(this, &TextAnimation::OnFinish);
  else
    TypedText::Show(*textUI, text);
}

void TextAnimation::OnFinish() {
  if (autoHideWhenFinish) Object().Hide();
}

void TextAnimation::Describe(Type<TextAnimation>& type) {
  type.Field("textUI", &TextAnimation::textUI)
      .Field("isPlayAnimation", &TextAnimation::isPlayAnimation)
      .Field("autoHideWhenFinish", &TextAnimation::autoHideWhenFinish)
      .Action("Play", &TextAnimation::Play);
}
