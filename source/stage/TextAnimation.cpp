#include "stage/TextAnimation.h"

#include "stage/TypewriterText.h"

REGISTER_TYPE(TextAnimation);

void TextAnimation::Play(std::string text) {
  Object().Show();
  if (isPlayAnimation)
    TypewriterText::Type(*textUI, text).OnEnd(this, &TextAnimation::OnFinish);
  else
    TypewriterText::Show(*textUI, text);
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
