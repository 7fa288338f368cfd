#include "audio/MusicVideoPlayer.h"

#include <SDL_image.h>

#include <cmath>

#include "audio/SongFixture.h"
#include "engine/draw/Screen.h"
#include "engine/files/Files.h"
#include "engine/sound/AudioSource.h"

namespace {

class MusicVideoPlayerTest : public SongFixture {
 protected:
  MusicVideoPlayerTest() {
    WriteContent("resources/film.mp4", *ReadFile("tests/engine/film/brighter.mp4"));
    WriteChart("tune", "1");
    WriteMusic("tune", 3);
    film = Build(R"({"SpriteRenderer": {"size": [6, 6]}, "VideoSurface": {"video": "film"}})").Get<VideoSurface>();
  }

  void Begin(const StageMusic& stage) {
    clock->Init(song, stage);
    clock->LoadMusic(song);
    Frames(2);
    clock->PlayMusic();
    Wait(0.5);
  }

  // Returns the position in the film, in seconds. Each frame of this film has its own brightness, which tells the position.
  double SeenMoment() {
    const std::string file = (folder / "picture.png").string();
    game->screen.SaveScreenshot(file);
    SDL_Surface* picture = IMG_Load(file.c_str());
    const auto* middle = static_cast<const uint8_t*>(picture->pixels) + picture->h / 2 * picture->pitch +
                         picture->w / 2 * picture->format->BytesPerPixel;
    const double brightness = 16 + *middle / 255.0 * 219;
    SDL_FreeSurface(picture);
    return (brightness - 40) / 3 / 20;
  }

  Ref<VideoSurface> film;
};

constexpr double FRAME = 0.05, ROUNDING = 0.01;

TEST_F(MusicVideoPlayerTest, FilmFollowsSongTime) {
  const auto expectTogether = [&] {
    EXPECT_NEAR(SeenMoment() + FRAME / 2, clock->GetCurrentTimePlay(), FRAME / 2 + ROUNDING);
  };
  Begin({.film = film});
  expectTogether();
  clock->PauseMusic();
  Wait(0.7);
  expectTogether();
  clock->PlayMusic();
  Wait(0.3);
  expectTogether();
  clock->SetTimePlayMusic(2.2f);
  Wait(0.1);
  expectTogether();
  clock->SetTimePlayMusic(0.1f);
  Wait(0.1);
  expectTogether();
}

TEST_F(MusicVideoPlayerTest, SongWithFilmMusicOnlyUsesShownPartOfFilm) {
  WriteTimeSignal(folder / "content/resources/film.wav", 3);
  film->startTime = 1;
  film->endTime = 2.5f;
  Begin({.film = film, .isFilmMusic = true});
  EXPECT_EQ(clock->GetSongEnd(), 1.5f);
  EXPECT_NEAR(clock->GetCurrentTimePlay(), 0.5, 0.001);
  EXPECT_NEAR(clock->musicPlayer->GetAudioSource()->Time(), 1.5, 0.001);
  EXPECT_NEAR(SeenMoment() + FRAME / 2, 1.5, FRAME / 2 + ROUNDING);
  clock->SetTimePlayMusic(1.2f);
  Wait(0.1);
  EXPECT_NEAR(clock->musicPlayer->GetAudioSource()->Time(), 2.3, 0.001);
}

TEST_F(MusicVideoPlayerTest, SongPlaysDespiteBrokenFilm) {
  WriteContent("resources/letter.mp4", "Dear Sir");
  film->video = "letter";
  film->Load();
  Begin({.film = film});
  EXPECT_NEAR(clock->GetCurrentTimePlay(), 0.5, 0.001);
  EXPECT_EQ(TakeErrors().size(), 1u);
}

}  // namespace
