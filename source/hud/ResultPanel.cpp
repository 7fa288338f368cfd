#include "hud/ResultPanel.h"

#include <algorithm>

#include "audio/AudioManager2.h"
#include "core/StringUtils.h"
#include "engine/base/Locale.h"
#include "hud/CurtainCall.h"
#include "state/GameStatic.h"
#include "ui/PictureNumber.h"

void ResultPanel::OnEnable() {
  if (!isInfoShown) Run(ShowResultsRoutine());
}

Routine ResultPanel::ShowResultsRoutine() {
  ClearInfo();
  co_await UpdateInfo();
  isInfoShown = true;
}

void ResultPanel::ClearInfo() {
  txtHeading->text.clear();
  txtResult->text.clear();
  newHighScore->Hide();
  score->Set(0);
}

void ResultPanel::ShowHighScore(int reached, const std::string& highScoreKey, const std::string& addition) {
  const bool isNew = GameStatic::isNewHighScore(highScoreKey);
  const int best = std::max(reached, GameStatic::getHighScore(highScoreKey));
  PlayLineSound();
  newHighScore->SetActive(isNew);
  if (isNew)
    newHighScore->GetBelow<Text>()->text = "NEW HIGH SCORE" + Locale::Upper(addition);
  else
    txtResult->text = "High score: " + StringUtils::getNumberDot(best) + addition;
}

void ResultPanel::PlayLineSound() { AudioManager2::Instance()->PlaySFX("confirmMenu"); }

void ResultPanel::Describe(Type<ResultPanel>& type) {
  type.Field("curtainCall", &ResultPanel::curtainCall)
      .Field("txtHeading", &ResultPanel::txtHeading)
      .Field("score", &ResultPanel::score)
      .Field("txtResult", &ResultPanel::txtResult)
      .Field("newHighScore", &ResultPanel::newHighScore);
}
