#include "scenes/GameIntroController.h"

#include <algorithm>

#include "audio/AudioManager2.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Graphic.h"
#include "state/stores/LocalRepositories.h"

static constexpr float FADE_SECONDS = 0.4f;

static GameIntroStore& Shown() { return LocalRepositories::Instance().GetGameIntroStore(); }

const GameIntroData* GameIntroController::GetGameIntroDataAvaiable() const {
  const auto& all = gameIntroDataConfig->listGameIntroData;
  const auto unseen = std::ranges::find_if(all, [](const auto& intro) { return !Shown().IsIntroShown(intro); });
  return unseen == all.end() ? nullptr : &*unseen;
}

void GameIntroController::PreloadGameIntro() {
  currentIntroData = GetGameIntroDataAvaiable();
  if (!currentIntroData) return;
  gameIntroContainer->Show();
  for (const Ref<SceneObject>& object : objectsDisableWhenPlay) object->Hide();
  AudioManager2::Instance()->PlayBGMusic(nullptr, false);  // silence at once, because the music has only just begun
  videoPlayer->video = currentIntroData->url;
  videoPlayer->startTime = static_cast<float>(currentIntroData->startTime);
  videoPlayer->endTime = static_cast<float>(currentIntroData->endTime);
  videoPlayer->Load();
  if (AudioClip* sound = videoPlayer->Sound()) sound->Load();
}

bool GameIntroController::IsPreloaded() const {
  if (!currentIntroData) return true;
  const AudioClip* sound = videoPlayer->Sound();
  return videoPlayer->IsReady() && (!sound || sound->IsReady() || videoPlayer->HasBeenShown());
}

void GameIntroController::PlayGameIntro() {
  if (!currentIntroData) return;
  const bool canBeShown = videoPlayer->Length() > 0;
  if (canBeShown) Shown().SetIntroShown(*currentIntroData);
  if (!canBeShown || videoPlayer->HasBeenShown()) {
    SkipGameIntro();
    return gameIntroContainer->Hide();  // at once: there is no picture to fade out, only the dark background
  }
  videoPlayer->Object().Need<AudioSource>().volume = AudioManager2::musicVolume;
  videoPlayer->Play();
  Run(Finish());
}

Routine GameIntroController::Finish() {
  co_await Until([this] { return !videoPlayer->IsPlaying(); });
  SkipGameIntro();
}

void GameIntroController::SkipGameIntro() {
  StopRoutines();
  for (const Ref<SceneObject>& object : objectsDisableWhenPlay) object->Show();
  Run(FadeOut());
}

// Fades out the intro video, and then the dark background behind it. If the video faded directly into the home screen, both
// would show the game's title for a moment. The home screen reacts to touches immediately.
Routine GameIntroController::FadeOut() {
  const std::vector<Graphic*> parts = gameIntroContainer->AllBelow<Graphic>();
  for (Graphic* part : parts) {
    part->takesTouches = false;
    TweenAlpha(part->Object(), 0, FADE_SECONDS / 2).SetDelay(part == parts.front() ? FADE_SECONDS / 2 : 0);
  }
  auto& sound = videoPlayer->Object().Need<AudioSource>();
  // The video's sound pauses with its last frame, but may be longer. Then it continues while it fades out.
  if (sound.clip && sound.Time() < sound.clip->Length()) sound.Play();
  TweenFloat(sound, &AudioSource::volume, 0, FADE_SECONDS);
  co_await Seconds(FADE_SECONDS);
  gameIntroContainer->Hide();
  videoPlayer->Unload();
}

void GameIntroController::Describe(Type<GameIntroController>& type) {
  type.Field("gameIntroDataConfig", &GameIntroController::gameIntroDataConfig)
      .Field("videoPlayer", &GameIntroController::videoPlayer)
      .Field("gameIntroContainer", &GameIntroController::gameIntroContainer)
      .Field("objectsDisableWhenPlay", &GameIntroController::objectsDisableWhenPlay)
      .Action("SkipGameIntro", &GameIntroController::SkipGameIntro);
}
REGISTER_TYPE(GameIntroController);
