#include <gtest/gtest.h>

#include "TestGame.h"
#include "core/StringUtils.h"
#include "engine/outside/Recording.h"
#include "engine/scene/Scenes.h"
#include "engine/touch/Input.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Element.h"
#include "gameplay/GameController.h"
#include "scenes/BeginRun.h"
#include "ui/AlphaLoading.h"
#include "ui/SceneLoading.h"

namespace {

// A player without any plan. Whatever is pressed, in whatever order, nothing fails, and nobody waits behind an overlay for
// ever. Each run is the same; `build/dev/tests --gtest_filter='AnyOrder*' --gtest_shuffle --gtest_repeat=50` tries others.
class AnyOrder : public TestGame {
 protected:
  AnyOrder() : TestGame(true) {
    random.Seed(1 + testing::UnitTest::GetInstance()->random_seed());
    Open();
    const auto outcome = static_cast<RecordingAds::Mode>(random.Range(0, 5));
    for (AdNetwork* network : {game->outside.ads.get(), game->outside.otherAds.get()})
      dynamic_cast<RecordingAds&>(*network).mode = outcome;
  }

  void Open() {
    BeginRun(*game);
    game->scenes.Load("Home");
    Frames(2);
  }

  bool Happens(float chance) { return random.Range(0.0f, 1.0f) < chance; }

  void PressAnything() {
    std::vector<Button*> buttons;
    for (Button* button : game->world.FindAll<Button>())
      if (button->Object().IsActive()) buttons.push_back(button);
    if (buttons.empty()) return;
    const SceneObject& button = random.Pick(buttons)->Object();
    pressed.push_back(button.Path());
    const glm::vec2 place(ToScreen(button)[3]);
    for (int times = Happens(0.2f) ? 2 : 1; times > 0; --times) {
      game->input.Press(Input::MOUSE, place), Frames(2);
      game->input.Lift(Input::MOUSE), Frames(1);
    }
  }

  void Sing() {
    const char* key = random.Pick(std::vector{"D", "F", "J", "K"});
    game->input.PressKey(key), Frames(random.Range(1, 20));
    game->input.LiftKey(key);
  }

  std::string LatestPresses() const {
    const size_t first = pressed.size() - std::min<size_t>(pressed.size(), 12);
    return StringUtils::Join({pressed.begin() + static_cast<std::ptrdiff_t>(first), pressed.end()}, "\n");
  }

  Random random;
  std::vector<std::string> pressed;
};

TEST_F(AnyOrder, NothingFailsAndNobodyWaitsForEver) {
  constexpr double LONGEST_WAIT = 25;
  double lastSeen = 0;  // without an overlay
  for (int step = 0; step < 200; ++step) {
    Wait(Happens(0.2f) ? 0.05 : 0.8);
    if (game->IsQuitting()) Restart(), Open(), lastSeen = 0;
    const bool isSinging = GameController::THIS && GameController::THIS->isPlaying();
    if (isSinging && Happens(0.1f))
      GameController::THIS->EndSong();
    else if (isSinging && Happens(0.7f))
      Sing();
    else
      PressAnything();
    const std::vector<std::string> errors = TakeErrors();
    ASSERT_TRUE(errors.empty()) << errors.front() << "\nafter\n" << LatestPresses();
    const bool isCovered = SceneLoading::Instance()->bg->IsActive() || AlphaLoading::IsOpen();
    if (!isCovered) lastSeen = game->clock.game;
    ASSERT_LT(game->clock.game - lastSeen, LONGEST_WAIT) << "after\n" << LatestPresses();
  }
}

}  // namespace
