#include "hud/GameUI.h"

#include "core/StringUtils.h"
#include "engine/base/Numbers.h"
#include "gameplay/GameController.h"
#include "state/GameStatic.h"

void GameUI::UpdateScoreInfo() {
  const GameController& game = *GameStatic::ins->gameController;
  if (textInfo)
    textInfo->text = fmt::format("Score:{} | Misses:{} | Accuracy:{}%", StringUtils::getNumberDot(game.score),
                                 game.missCount, WriteNumber(game.GetAccuracy()));
}

void GameUI::EndAnimation() {
  const GameController& game = *GameStatic::ins->gameController;
  if (game.tTapArea) game.tTapArea->Show();
}

void GameUI::Describe(Type<GameUI>& type) {
  type.Field("textInfo", &GameUI::textInfo).Field("listStartGame", &GameUI::listStartGame);
}
REGISTER_TYPE(GameUI);
