#include "hud/CharacterTestGameUI.h"

#include "engine/ui/RichText.h"
#include "state/LevelController.h"

void CharacterTestGameUI::UpdateScoreInfo() {
  const ScoreInfo info = GetScoreInfo();
  textInfo->text =
      fmt::format("{} | Speed:x{}\n Score:{} | Accuracy:{}%", AsWritten(LevelController::ins->GetCurrentSong()->songName),
                  info.speed, info.score, info.accuracy);
}

REGISTER_TYPE(CharacterTestGameUI);
