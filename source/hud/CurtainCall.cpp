#include "hud/CurtainCall.h"

#include <algorithm>
#include <cmath>

#include "audio/AudioManager2.h"
#include "audio/MusicController.h"
#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Element.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "stage/SongAnimation.h"
#include "stage/StageCamera.h"

static constexpr float LIFT_SECONDS = 0.6f;
static constexpr float JUMP_HEIGHT = 300, JUMP_SECONDS = 0.45f;  // canvas units; enough to hide the heads before the jump
static constexpr float HEAD_HEIGHT = 280;  // how far the heads are above the panel, in canvas units; leaves room for a hat
static constexpr int HAPPY_POSES[] = {2, 0, 2, 3};  // without pose 1, which looks like a bow
static constexpr float HOP = 20, HOP_SECONDS = 0.3f;
static constexpr float LEAST_PAUSE = 0.2f;  // seconds between two beats of the dance; a beat that comes sooner is left out

static MapData& Stage() { return *MapData::ins; }

void CurtainCall::Begin(float accuracy, const Song& song) {
  const auto earned = std::ranges::find_if(ovations, [accuracy](const auto& one) { return accuracy >= one->leastAccuracy; });
  ovation = earned == ovations.end() ? ovations.back() : *earned;
  ovation->Object().Show();
  headline->text = ovation->headline;
  for (size_t i = 0; i < audience.size(); ++i) audience[i]->SetActive(std::cmp_less(i, ovation->audience));
  AudioManager2::Instance()->PlayFanfare(ovation->fanfare, song.lastKey);
  const Ref<Character>& player = Stage().myPlayer;
  // Moves the camera, unless the singers have already left the stage and stand behind the panel.
  if (player && !player->Object().GetAbove<CurtainCall>()) LiftStage(*player);
  StageCamera::ins->LockFocusCharacter();  // the camera must not follow the singers when they leave the stage
  CallSingers();
  Crown(Stage().myPlayer, ovation->onPlayersHead);
  Crown(Stage().opPlayer, ovation->onOpponentsHead);
  Run(DanceRoutine());
}

float CurtainCall::HeightAtEdge() const {
  return Camera::Main()->ToWorld(glm::vec2(ToScreen(*edge) * glm::vec4(0, 0, 0, 1))).y;
}

// Moves the camera until the stage's floor is at the top edge of the result panel. The feet of the higher singer show where
// the floor is, because the lower one may have dived below it.
void CurtainCall::LiftStage(const Character& player) const {
  SceneObject& camera = Camera::Main()->Object();
  const Ref<Character>& opponent = Stage().opPlayer;
  const float foot = player.GetFootPosition().y;
  const float way = std::max(foot, opponent ? opponent->GetFootPosition().y : foot) - HeightAtEdge();
  TweenY(camera, camera.position.y + way, LIFT_SECONDS).SetEase(Ease::OUT_BACK);
}

// Keeps the stage's floor at the edge of the result panel when the window is resized or rotated.
void CurtainCall::OnLateUpdate() {
  const float before = std::exchange(cameraSize, StageCamera::ins->baseCameraSize);
  if (before != 0 && before != cameraSize) Camera::Main()->Object().position.y += heightAtEdge - HeightAtEdge();
  heightAtEdge = HeightAtEdge();
}

// Moves the singers behind the panel, one shortly after the other. The opponent stays on the same side as on the stage. All
// heads must be visible, so tall singers stand lower, and the player's singer stands higher if small.
void CurtainCall::CallSingers() const {
  const MapData& stage = Stage();
  for (const auto* story : stage.Object().AllBelow<SongAnimation>())  // stops animations that would move the singers
    story->Object().Need<Animator>().SetEnabled(false);
  const auto x = [](const Ref<Character>& singer) { return singer ? singer->Object().WorldPosition().x : 0; };
  if (x(stage.opPlayer) > x(stage.myPlayer))
    for (SceneObject* place : {opponentsPlace.get(), partnersPlace.get()}) place->position.x *= -1;
  const std::pair<Ref<Character>, Ref<SceneObject>> places[] = {
      {stage.opPlayer, opponentsPlace}, {stage.girlFriendPlayer, partnersPlace}, {stage.myPlayer, playersPlace}};
  float delay = 0;
  for (const auto& [singer, place] : places) {
    if (!singer) continue;
    SceneObject& figure = singer->Object();
    const float rise = HEAD_HEIGHT / place->scale.y - singer->GetHeight() * figure.scale.y;
    const float foot = place == playersPlace ? rise : std::min(rise, 0.0f);
    figure.SetParent(place.get(), SceneObject::Keep::LOCAL_PLACE);
    figure.position = {0, foot - JUMP_HEIGHT / place->scale.y, 0};
    TweenY(figure, foot, JUMP_SECONDS).SetEase(Ease::OUT_BACK).SetDelay(delay);
    delay += 0.1f;
  }
}

void CurtainCall::Crown(const Ref<Character>& singer, const Ref<SceneObject>& hat) {
  if (singer && singer->crown && hat) Instantiate(*hat, singer->crown.get());
}

// Returns the tempo of the fanfare or, after it, of the song, in beats per minute. A fanfare in a higher key is faster.
float CurtainCall::Tempo() const {
  const AudioSource* music = AudioManager2::Instance()->GetPlayingMusic();
  const bool isFanfare = music && music->clip == ovation->fanfare;
  return isFanfare ? static_cast<float>(ovation->bpm) * music->pitch : static_cast<float>(MusicController::ins->bpm);
}

// Returns the number of the current beat of the music. Without music, the beats follow the time.
int CurtainCall::CurrentBeat() const {
  const AudioSource* music = AudioManager2::Instance()->GetPlayingMusic();
  const double time = music ? music->Time() / music->pitch : engine->clock.game;
  return static_cast<int>(std::floor(time * Tempo() / 60));
}

void CurtainCall::Dance(int beat) const {
  const auto isTurn = [beat](int every) { return every > 0 && beat % every == 0; };
  const MapData& stage = Stage();
  for (const Ref<Character>& one : stage.AllCharacters()) {
    if (one == stage.myPlayer && isTurn(ovation->singsEvery))
      one->Sing(HAPPY_POSES[beat / ovation->singsEvery % 4]);
    else if (one == stage.opPlayer && isTurn(ovation->sulksEvery))
      one->MissNote(beat / ovation->sulksEvery % 4);
    else
      one->Tick(static_cast<int>(std::lround(Tempo())));
  }
  for (size_t i = static_cast<size_t>(beat % 2); i < audience.size(); i += 2)
    Punch(*audience[i], ShakenProperty::POSITION, HOP_SECONDS, {0, HOP, 0}, 2, 0);
}

Routine CurtainCall::DanceRoutine() {
  if (MusicController::ins->bpm <= 0) co_return;
  for (int beat = 0;; ++beat) {
    Dance(beat);
    co_await Seconds(LEAST_PAUSE);
    co_await Until([this, last = CurrentBeat()] { return CurrentBeat() != last; });
  }
}

void Ovation::Describe(Type<Ovation>& type) {
  type.Field("leastAccuracy", &Ovation::leastAccuracy)
      .Field("headline", &Ovation::headline)
      .Field("fanfare", &Ovation::fanfare)
      .Field("bpm", &Ovation::bpm)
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
      .Field("edge", &CurtainCall::edge)
      .Field("playersPlace", &CurtainCall::playersPlace)
      .Field("opponentsPlace", &CurtainCall::opponentsPlace)
      .Field("partnersPlace", &CurtainCall::partnersPlace);
}
REGISTER_TYPE(CurtainCall);
