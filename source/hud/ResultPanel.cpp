#include "hud/ResultPanel.h"

#include <algorithm>

#include "audio/AudioManager2.h"
#include "core/StringUtils.h"
#include "engine/motion/Tween.h"
#include "state/GameStatic.h"

void ResultPanel::OnEnable() {
  if (!isInfoShown) Run(TellRoutine());
}

Routine ResultPanel::TellRoutine() {
  txtResult->text.clear();
  co_await UpdateInfo();
  isInfoShown = true;
}

void ResultPanel::AddLine(const std::string& line) {
  PlayLineSound();
  txtResult->text += (txtResult->text.empty() ? "" : "\n") + line;
  Punch(txtResult->Object(), Shaken::SCALE, 0.25f, {0.05f, 0.05f, 0}, 4);
}

void ResultPanel::PlayLineSound() { AudioManager2::Instance()->PlaySFX("confirmMenu"); }

std::string ResultPanel::ScoreLine(int score, const std::string& highScoreKey) {
  return fmt::format("Score:{} - <color=#FBEF73>High score: {}</color>", StringUtils::getNumberDot(score),
                     StringUtils::getNumberDot(std::max(score, GameStatic::getHighScore(highScoreKey))));
}

void ResultPanel::Describe(Type<ResultPanel>& type) { type.Field("txtResult", &ResultPanel::txtResult); }
