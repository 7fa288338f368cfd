#include "scenes/HighScore.h"

#include "core/StringUtils.h"
#include "engine/ui/Text.h"
#include "state/GameStatic.h"

void HighScore::RefreshInfo(const std::string& key) {
  id = key;
  const int score = GameStatic::getHighScore(key);
  if (Text* label = Object().GetBelow<Text>(SceneObject::Search::ALL))
    label->text = "Highscore: " + StringUtils::getNumberDot(score);
  Object().SetActive(score > 0);
}

void HighScore::Describe(Type<HighScore>& type) {
  type.Field("id", &HighScore::id).Action("RefreshInfo", &HighScore::RefreshInfo);
}
REGISTER_TYPE(HighScore);
