#include "hud/CurtainCall.h"

#include <cmath>

#include "audio/AudioManager2.h"
#include "audio/MusicController.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Element.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "stage/StageCamera.h"

static constexpr float LIFT_SECONDS = 0.6f;
static constexpr float HOP = 20, HOP_SECONDS = 0.3f;

static MapData& Stage() { return *StageCamera::ins->mapData; }

void CurtainCall::Begin(float accuracy, const Song& song) {
  const auto earned = std::ranges::find_if(ovations, [accuracy](const auto& one) { return accuracy >= one->leastAccuracy; });
  ovation = earned == ovations.end() ? ovations.back() : *earned;
  ovation->Object().Show();
  headline->text = ovation->headline;
  for (size_t i = 0; i < audience.size(); ++i) audience[i]->SetActive(std::cmp_less(i, ovation->audience));
  AudioManager2::Instance()->PlayFanfare(ovation->fanfare, song.lastKey);
  if (const Ref<Character>& player = Stage().myPlayer) LiftSingers(*player);
  Crown(Stage().myPlayer, ovation->onPlayersHead);
  Crown(Stage().opPlayer, ovation->onOpponentsHead);
  Run(DanceRoutine());
}

// The picture moves, and nobody on the stage has to.
void CurtainCall::LiftSingers(const Character& player) {
  Camera& camera = *Camera::Main();
  const float wanted = camera.ToWorld(glm::vec2(ToScreen(*edge) * glm::vec4(0, 0, 0, 1))).y;
  const float way = player.GetFootPosition().y - wanted;
  TweenY(camera.Object(), camera.Object().position.y + way, LIFT_SECONDS).SetEase(Ease::OUT_BACK);
}

void CurtainCall::Crown(const Ref<Character>& singer, const Ref<SceneObject>& hat) {
  if (singer && singer->crown && hat) Instantiate(*hat, singer->crown.get());
}

Routine CurtainCall::DanceRoutine() {
  const int bpm = MusicController::ins->bpm;
  if (bpm <= 0) co_return;
  const auto isTurn = [](int beat, int every) { return every > 0 && beat % every == 0; };
  for (int beat = 0;; ++beat) {
    const MapData& stage = Stage();
    for (const Ref<Character>& one : stage.AllCharacters()) {
      if (one == stage.myPlayer && isTurn(beat, ovation->singsEvery))
        one->Sing(beat / ovation->singsEvery % 4);
      else if (one == stage.opPlayer && isTurn(beat, ovation->sulksEvery))
        one->MissNote(beat / ovation->sulksEvery % 4);
      else
        one->Tick(bpm);
    }
    for (size_t i = static_cast<size_t>(beat % 2); i < audience.size(); i += 2)
      Punch(*audience[i], Shaken::POSITION, HOP_SECONDS, {0, HOP, 0}, 2, 0);
    co_await Seconds(60.0 / bpm);
  }
}

void Ovation::Describe(Type<Ovation>& type) {
  type.Field("leastAccuracy", &Ovation::leastAccuracy)
      .Field("headline", &Ovation::headline)
      .Field("fanfare", &Ovation::fanfare)
      .Field("onPlayersHead", &Ovation::onPlayersHead)
      .Field("onOpponentsHead", &Ovation::onOpponentsHead)
      .Field("audience", &Ovation::audience)
      .Field("singsEvery", &Ovation::singsEvery)
      .Field("sulksEvery", &Ovation::sulksEvery);
}
REGISTER_TYPE(Ovation);

void CurtainCall::Describe(Type<CurtainCall>& type) {
  type.Field("ovations", &CurtainCall::ovations)
      .Field("audience", &CurtainCall::audience)
      .Field("headline", &CurtainCall::headline)
      .Field("edge", &CurtainCall::edge);
}
REGISTER_TYPE(CurtainCall);
