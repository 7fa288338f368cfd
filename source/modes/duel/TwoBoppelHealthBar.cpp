#include "modes/duel/TwoBoppelHealthBar.h"

#include <fmt/format.h>

#include "modes/duel/DuelMatch.h"
#include "state/LevelController.h"

void TwoBoppelHealthBar::OnStart() {
  UpdateHealthText(0.5f);
  if (!LevelController::ins->isSelectPlayer1) return;
  Object().rotation.x = 180;
  for (const Ref<Text>& text : {txtPlayerHealth, txtOpponentHealth}) text->Object().rotation.y += 180;
}

void TwoBoppelHealthBar::UpdateBar(float balance) {
  if (ShowShare(balance)) UpdateHealthText(balance);
}

void TwoBoppelHealthBar::UpdateHealthText(float balance) {
  const double share = DuelMatch::RoundToHundredths(balance);
  txtPlayerHealth->text = fmt::format("{:.2f}", share);
  txtOpponentHealth->text = fmt::format("{:.2f}", 1 - share);
}

// Turns the round icon as it moves along the bar. In a tie, the icon's picture lies on its side. The players sit at opposite
// ends of the screen: the picture is upright for a player who has 75% of the bar.
void TwoBoppelHealthBar::OnLateUpdate() { drum->rotation.z = 360 * iconSlider->value - 90; }

void TwoBoppelHealthBar::Describe(Type<TwoBoppelHealthBar>& type) {
  type.Base<HealthBar>()
      .Field("txtOpponentHealth", &TwoBoppelHealthBar::txtOpponentHealth)
      .Field("txtPlayerHealth", &TwoBoppelHealthBar::txtPlayerHealth)
      .Field("drum", &TwoBoppelHealthBar::drum);
}
REGISTER_TYPE(TwoBoppelHealthBar);
